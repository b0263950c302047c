/*
 * Turns community ids and titles into display texts, and looks up the direct messages in the
 * stored entities and boards. Role ids pass through a tolerant parser and a table before they are
 * translated, and board and talk names share one function. The lookups build on each other, from
 * entity to board to talk ids, and yield undefined or an empty list while the menu is not loaded.
 * Nothing here changes the state.
 */
import type { Id } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { textRuns } from '#/kit/text/textRuns';
import type { TextKey } from '#/translations/table';

import { DIRECT_CONVERSATION_ENTITY_ID, ENTITY_TYPES } from './constants';
import type { ById, CommunityState, CommunityTalk } from './types';

/** NaN for an invalid id, so it never equals a stored one. */
export const toId = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? parseInt(String(value), 10) : NaN;

/**
 * The names are also the last part of the translation keys under "roles", so renaming one requires
 * renaming its key.
 */
const ROLES: ById<string> = {
  1: 'admin_company',
  5: 'trainer',
  6: 'accountant',
  7: 'admin_partner',
  8: 'community_manager',
  9: 'admin_group',
  10: 'anonymous',
  11: 'session_moderator',
};

/**
 * '6' gives "accountant". A missing id parses to NaN, finds no entry and ends in the default, as
 * does an unlisted number.
 */
export const getRoleNameById = (idrole?: Id | null) => ROLES[toId(idrole)] ?? 'user_company';

export const getRoleLabel = (idrole?: Id | null) => i18n.t(`roles.${getRoleNameById(idrole)}`);

/**
 * The title itself is part of the key. One without a translation is shown unchanged.
 */
export const getCommunityEntityName = (title: string) => i18n.t(`boards.${title}`, { defaultValue: title });

/**
 * ('Gear', false, 'A') gives "Gear (A)". A null or empty suffix adds no parentheses.
 */
export function getCommunityBoardName(title = '', translatable = false, suffix?: string | null) {
  const name = translatable ? getCommunityEntityName(title) : title;
  return suffix ? `${name} (${suffix})` : name;
}

export const getCommunityTalkName = getCommunityBoardName;

const TALK_INFO_TEXTS: ById<TextKey> = {
  [ENTITY_TYPES.MAIN_BOARD_ENTITY_ID]: 'talk_info_text.main',
  [ENTITY_TYPES.GROUP_BOARD_ENTITY_ID]: 'talk_info_text.group',
  [ENTITY_TYPES.TRAINING_BOARD_ENTITY_ID]: 'talk_info_text.training',
  [ENTITY_TYPES.TRAINING_PATH_BOARD_ENTITY_ID]: 'talk_info_text.training_path',
};

/**
 * Gives undefined for an entity that is not in the table, such as one the server adds.
 */
export function getTalkInfoTextByEntity(entityId: number) {
  const key = TALK_INFO_TEXTS[entityId];
  return key && i18n.t(key);
}

/** The notice under a talk's messages: a welcome while it is empty, and a note when it is read-only. */
export function getTalkSystemMessageByEntity(
  entityId: number,
  isDefaultTalkOfBoard: boolean,
  name: string,
  messagesCount: number,
  canPost: boolean,
) {
  const options = { name: textRuns.wrapTextInBold(name) };
  const isEmpty = messagesCount === 0;
  // Returns before the read-only line can be added. A direct talk that has messages goes on and
  // can still get that line.
  if (entityId === DIRECT_CONVERSATION_ENTITY_ID && isEmpty) return i18n.t('welcome_direct_message', options);
  const lines = [
    isEmpty && i18n.t(isDefaultTalkOfBoard ? 'welcome_board' : 'welcome_talk', options),
    !canPost && i18n.t('board_cant_post'),
  ];
  // Conditions that do not hold leave false in the array. With no line left, the empty text
  // becomes undefined, so callers can test for a notice.
  return lines.filter(Boolean).join('\n') || undefined;
}

export const getBoardIdOfDirectMessages = (entities: CommunityState['entities']) =>
  entities.items[DIRECT_CONVERSATION_ENTITY_ID]?.boards[0];

export const getDirectMessagesBoard = (
  entities: CommunityState['entities'],
  boards: CommunityState['boards'],
) => {
  const boardId = getBoardIdOfDirectMessages(entities);
  return boardId === undefined ? undefined : boards.items[boardId];
};

/**
 * The result is the stored array itself when there is one, so copy it before sorting or changing
 * it.
 */
export const getTalkIdsOfDirectMessages = (
  entities: CommunityState['entities'],
  boards: CommunityState['boards'],
) => getDirectMessagesBoard(entities, boards)?.talks ?? [];

/**
 * Each part starts with "&", so the result must follow a URL that already has a query. "a b" and 4
 * give "&search=a%20b&lastShownUser=4".
 */
export function buildUsersQueryParams(params: { search?: string; lastShownId?: Id | null }) {
  const { search, lastShownId } = params;
  const searchPart = search ? `&search=${encodeURIComponent(search)}` : '';
  return searchPart + (lastShownId ? `&lastShownUser=${encodeURIComponent(lastShownId)}` : '');
}

export function getTheLastTalkIdCreated(talkIds: number[], talksItems: ById<CommunityTalk>) {
  // Ids without a stored talk are skipped.
  const [first, ...others] = talkIds.flatMap(id => talksItems[id] ?? []);
  if (!first) return undefined;
  const isLater = (talk: CommunityTalk, than: CommunityTalk) =>
    DateUtils.compareDates(than.createDate, talk.createDate) > 0;
  // Only a strictly later date replaces the current choice, so on a tie the talk listed first
  // wins.
  return others.reduce((latest, talk) => (isLater(talk, latest) ? talk : latest), first).id;
}
