/*
 * Runs the real root reducer, formatters, selectors and channel event translation of the community
 * together, without a server. Raw menu data passes through the formatter into a stored menu and a
 * first page of messages, and each case reduces further actions on top and reads the result back
 * through selectors. The state is rebuilt for every call of the state helper, so cases share only
 * constant fixtures: talk 1 with messages 20 and 21, direct talks 51 and 52, and user 42 as the
 * current user.
 */
import type { UnknownAction } from '@reduxjs/toolkit';

import { CrashReporter } from '#/core/services/CrashReporter';
import { rootReducer } from '#/root/store/rootReducer';

import * as actions from './actions';
import { getEditorLanguage } from './components/editor/editorLanguage';
import { SOCKET_EVENTS } from './constants';
import {
  formatLeftSideBar,
  formatMessage,
  formatMessages,
  formatUnreadMessagesCountByTalk,
  formatUsers,
} from './formatters';
import * as nav from './navActions';
import { MESSAGE_EVENTS, toTalkAction } from './realtime/talkEvents';
import type { ServerMessage } from './responses';
import { menuSelector } from './selectors/menu';
import * as records from './selectors/records';
import { messagesGenerator, usersReactionsGenerator } from './selectors/views';
import { getTalkSystemMessageByEntity } from './utils';

/**
 * The id doubles as the seconds of the creation date, so a higher id means a later talk. Ids must
 * have two digits and stay below 60: 51 gives 10:00:51.
 */
const directTalk = (id: number, others: string) => ({
  id,
  name: `Chat ${id}`,
  memberIdsImplodedExcludingMe: others,
  createdate: `2026-01-01 10:00:${id}`,
});

/**
 * Ids come both as text and as numbers, and talks both as an array and as an object keyed by id,
 * so the formatter has to accept each form. Board 10 has no talks and is absent from the outlines
 * expected below. Entity 5 holds the direct messages.
 */
const menu = formatLeftSideBar({
  communityEntities: [
    {
      id: '1',
      boards: [
        { id: 10, name: 'Empty', talks: [] },
        { id: 11, name: 'Gear', talks: { 2: { id: '2', name: 'CAFE corner' }, 1: { id: 1, name: '店长' } } },
      ],
    },
    { id: 5, boards: [{ id: 50, name: 'Gear chats', talks: [directTalk(51, '7'), directTalk(52, '8,9')] }] },
  ],
});

const message = (id: number) => ({ id, usersReactions: { list: [], items: {} } });

/**
 * Without a cursor this is a first page, which replaces the list. With one it is an older page,
 * which is accepted when the cursor is the oldest loaded id: 20 fits the list [20, 21], 10 does
 * not.
 */
const page = (talkId: number, list: number[], cursor?: number) =>
  actions.storeMessages(
    [],
    true,
    talkId,
    list,
    Object.fromEntries(list.map(id => [id, message(id)])),
    true,
    false,
    cursor,
  );

/**
 * The profile id is set before the first action is reduced, so that reactions of user 42 count as
 * the user's own. Extra actions run after the menu and the page, in the order given.
 */
function stateAfter(...dispatched: UnknownAction[]) {
  const empty = rootReducer(undefined, { type: 'start' });
  const stored = actions.storeMenuItems(
    menu.entitiesList,
    menu.entitiesItems,
    menu.boardsItems,
    menu.talksItems,
  );
  return [stored, page(1, [20, 21]), ...dispatched].reduce(rootReducer, {
    ...empty,
    profile: { ...empty.profile, id: 42 },
  });
}

/**
 * All reactions go to message 20 with reaction 3. A status of true adds and false removes, while
 * leaving it out toggles.
 */
const react = (userId: number, status?: boolean) =>
  actions.updateReactions(20, 3, userId, 2, '', 'Name', status);

describe('formatters', () => {
  it('keeps the 20 most recently active direct talks', () => {
    const talks = Array.from({ length: 25 }, (_, index) => directTalk(10 + index, '7'));
    // Talk 10 is the oldest by creation, yet its message in February makes it the most recently
    // active. It must therefore come before talk 34, the last one created.
    const revived = { ...directTalk(10, '7'), lastMessageDate: '2026-02-01 00:00:00' };
    const { boardsItems, talksItems } = formatLeftSideBar({
      communityEntities: [{ id: 5, boards: [{ id: 50, talks: [revived, ...talks.slice(1)] }] }],
    });
    expect(boardsItems[50]?.talks).toHaveLength(20);
    expect(boardsItems[50]?.talks.slice(0, 2)).toEqual([10, 34]);
    // The limit of 20 applies to the board's list only: all 25 talks remain available by id.
    expect(Object.keys(talksItems)).toHaveLength(25);
  });

  it('marks a removed answered message, and never lets a shared training be edited', () => {
    // The shared training overrides the permission sent by the server, and the text id '9' becomes
    // the number 9.
    const message = formatMessage({
      canEditMessage: true,
      trainingData: { trainingId: '4' },
      answeredMessageId: '9',
      answeredMessage: { disabled: 1 },
    });
    expect(message).toMatchObject({ canEditMessage: false, answeredMessage: { id: 9, isRemoved: true } });
  });

  it('stops converting emoji at an entry without a code', () => {
    // The mock keeps the expected reports from reaching the real reporter.
    const report = jest.spyOn(CrashReporter, 'captureMessage').mockImplementation();
    const allReactions = [{ id: 1, code_char: '128512' }, { id: 2 }, { id: 3, code_char: 128513 }];
    // 128512 is the code point of the first emoji. The third entry has a usable code too, but
    // stays without an emoji because it follows the one that has none.
    expect(formatMessages({ allReactions }).allReactions.map(({ emoji }) => emoji)).toEqual([
      '😀',
      undefined,
      undefined,
    ]);
    expect(report).toHaveBeenCalledTimes(2);
  });

  it('reads incomplete responses as empty', () => {
    expect(formatMessages(null).list).toEqual([]);
    expect(formatUsers({ lastShownUser: 4 })).toEqual({ list: [], lastShownUser: null });
    // A count must be numeric as a whole: '3' becomes 3 and 0 is kept, but '2x' is dropped rather
    // than read as 2.
    expect(formatUnreadMessagesCountByTalk({ 1: '3', 2: 0, 3: 'x', 4: null, 5: '2x' })).toEqual({
      1: 3,
      2: 0,
    });
  });
});

describe('messages', () => {
  // Each action meets talk 1 with the list [20, 21], so the expected lists show its effect alone.
  it.each([
    ['prepends an older page', page(1, [18, 19], 20), [18, 19, 20, 21]],
    ['drops an older page of another list', page(1, [8, 9], 10), [20, 21]],
    ['replaces the list with a first page', page(1, [21, 22]), [21, 22]],
    ['appends a newer message', actions.storeInsertedMessage(1, 100, {}), [20, 21, 100]],
    ['refuses a repeated message', actions.storeInsertedMessage(1, 21, {}), [20, 21]],
    ['removes a deleted message', actions.deleteMessage(1, 20), [21]],
  ])('%s', (_, action, expected) => {
    expect(records.talkSelector(stateAfter(action), 1)?.messages).toEqual(expected);
  });

  it('keeps an answered message from a page that was never loaded, until it is deleted', () => {
    const load = (talkMessages: ServerMessage[], cursor?: number) => {
      const { list, items } = formatMessages({ talkMessages });
      return actions.storeMessages([], true, 1, list, items, true, false, cursor);
    };
    const answered = { id: 9, displayname: 'Ann', content: 'Old', canEditMessage: 1 };
    // Message 9 is only quoted by reply 22. It may be stored for display, but it must not enter
    // the talk's list.
    const reply = (answeredMessage: ServerMessage | null) => ({
      id: 22,
      answeredMessageId: '9',
      answeredMessage,
    });
    const first = load([reply(answered)]);
    const edited = load([reply({ ...answered, content: 'New' })]);
    // Comparing the number of views with the length of the list proves that the quoted message
    // adds no row of its own.
    const shown = (...dispatched: UnknownAction[]) => {
      const state = stateAfter(...dispatched);
      expect(messagesGenerator()(state, { talkId: 1 })).toHaveLength(
        records.talkSelector(state, 1)?.messages?.length ?? 0,
      );
      return [records.talkLastMessageIdSelector(state, 1), records.messageSelector(state, 9).content];
    };
    expect(shown(first)).toEqual([22, 'Old']);
    // The "last" id is that of the oldest loaded message: after the insert the list is [20, 21,
    // 22] and the result is 20. Were 9 counted as loaded, this id would be wrong.
    expect(shown(actions.storeInsertedMessage(1, 22, formatMessage(reply(answered))))).toEqual([20, 'Old']);
    expect(shown(first, edited)).toEqual([22, 'New']);
    expect(shown(first, actions.deleteMessage(1, 9))).toEqual([22, undefined]);
    // A quote that comes back disabled or null means that the message is gone, so the copy stored
    // earlier has to go as well.
    for (const removed of [{ disabled: 1 }, null])
      expect(shown(first, load([reply(removed)]))).toEqual([22, undefined]);

    // The page with cursor 22 loads message 9 itself, which makes the list [9, 22]. Loading the
    // first page again cuts the list back to [22], but its older quote must not overwrite the full
    // message.
    const withItsPage = [first, load([{ ...answered, content: 'Full' }], 22)];
    expect(shown(...withItsPage, first)).toEqual([22, 'Full']);
    expect(records.canEditMessageSelector(stateAfter(...withItsPage, first), 9)).toBe(true);
  });

  // Talk 52 was created later and starts in front. A new message, an unread count or an edit moves
  // 51 ahead of it, whereas a deletion is no activity. The edit finds the talk by its third
  // argument, although message 20 belongs to talk 1.
  it.each([
    [actions.storeInsertedMessage(51, 30, {}), [51, 52]],
    [actions.incrementUnreadMessagesCount(51), [51, 52]],
    [actions.editMessage(20, 'x', 51), [51, 52]],
    [actions.deleteMessage(51, 29), [52, 51]],
  ])('orders the direct talks after $type', (action, expected) => {
    expect(records.directTalkIdsSelector(stateAfter(page(51, [29]), action))).toEqual(expected);
  });

  it("counts reactions, lists the user's own first and hides those without users", () => {
    const reactions = (...dispatched: UnknownAction[]) =>
      usersReactionsGenerator(20)(stateAfter(...dispatched));
    // User 7 is added and removed again, which leaves two. User 42 comes first although 8 reacted
    // earlier.
    expect(reactions(react(7, true), react(8, true), react(42), react(7, false))).toMatchObject([
      { nbReactions: 2, reacted: true, reactionsUsers: [{ id: 42 }, { id: 8 }] },
    ]);
    expect(reactions(react(42), react(42))).toEqual([]);
    // Removing a reaction that was never there must not leave an entry with a count of zero.
    expect(reactions(react(7, false))).toEqual([]);
  });

  it('keeps the views of unchanged messages', () => {
    const selector = messagesGenerator();
    const state = stateAfter();
    // Views run from newest to oldest, the reverse of the stored list, so the first is message 21
    // and the second is 20.
    const [newest, oldest] = selector(state, { talkId: 1 });
    const after = selector(rootReducer(state, react(42)), { talkId: 1 });
    // The same selector instance must serve both calls, since identity is what is compared. Only
    // message 20 got a reaction, so the view of 21 has to be the very same object.
    expect(after[0]).toBe(newest);
    expect(after[1]).not.toBe(oldest);
  });
});

describe('channel events', () => {
  // An event that yields no action is replaced by one of an unknown type, which leaves the state
  // as it is.
  const receive = (event: (typeof MESSAGE_EVENTS)[number], data: unknown, state = stateAfter()) =>
    rootReducer(state, toTalkAction(event, data, { state, talkId: 1 }) ?? { type: 'none' });

  it.each([null, 'text', {}, { id: {} }, { id: 999, reactId: 3, reactionStatus: true, content: 'x' }])(
    'ignores %j',
    data => {
      const state = stateAfter();
      // Comparing by identity is stricter than by content: an ignored event may not even cause a
      // copy of the community state. The last case is well formed but names message 999, which is
      // not loaded.
      for (const event of MESSAGE_EVENTS) expect(receive(event, data, state).community).toBe(state.community);
    },
  );

  it('reads ids that come as text, and applies an empty edit but not a missing one', () => {
    const after = (...event: Parameters<typeof receive>) => records.messageSelector(receive(...event), 20);
    expect(after(SOCKET_EVENTS.DELETE, { id: '20' })).toEqual({});
    expect(after(SOCKET_EVENTS.EDIT, { id: '20', content: '' }).content).toBe('');
    expect(after(SOCKET_EVENTS.EDIT, { id: 20 })).toEqual(message(20));
    // Without a status the event is dropped, unlike the local action, which would toggle.
    expect(after(SOCKET_EVENTS.REACT, { id: 20, reactId: 7, userId: 8 })).toEqual(message(20));
    const added = { id: '20', reactId: '7', userId: 8, reactionStatus: true };
    expect(after(SOCKET_EVENTS.REACT, added).usersReactions?.list).toEqual([7]);
  });

  it("counts the user's own reaction once, whether it is an echo or from another device", () => {
    const own = { id: 20, reactId: 3, userId: '42', reactionStatus: true };
    // The reaction is received once on a state without it and once on a state that already has it.
    // Adding twice would give 2 and toggling would give none, but both must end at 1.
    for (const state of [stateAfter(), stateAfter(react(42))]) {
      const reactions = usersReactionsGenerator(20)(receive(SOCKET_EVENTS.REACT, own, state));
      expect(reactions).toMatchObject([{ nbReactions: 1, reacted: true }]);
    }
  });
});

describe('menu', () => {
  const unread = actions.incrementUnreadMessagesCountsCount({ 1: 4, 2: 6 });
  // Writes each visible board as its id, its visible talks and its unread sum, for example "11 []
  // 10". The trim removes the space left when there is no sum.
  const outline = (...dispatched: UnknownAction[]) =>
    menuSelector(stateAfter(unread, ...dispatched)).flatMap(({ boards }) =>
      boards.map(({ boardId, talks, nbUnread }) =>
        `${boardId} [${talks.map(t => t.talkId)}] ${nbUnread ?? ''}`.trim(),
      ),
    );

  // Talks 1 and 2 have 4 and 6 unread messages, so board 11 shows 10 while closed and no sum once
  // its talks are listed. The direct messages in board 50 are listed without being opened. The
  // search "ca" would match "CAFE corner" but is too short, while two Chinese characters suffice.
  it.each([
    ['sums the unread counts on a closed board', [], ['11 [] 10', '50 [52,51]']],
    ['lists the talks of an open board', [nav.toggleBoard(11)], ['11 [1,2]', '50 [52,51]']],
    ['hides the boards of a closed section', [nav.toggleEntityVisibility(1)], ['50 [52,51]']],
    ['ignores a search of two letters', [nav.updateSearch('ca')], ['11 [] 10', '50 [52,51]']],
    ['searches for two Chinese characters', [nav.updateSearch('店长')], ['11 [1]']],
    ['searches without case and accents', [nav.updateSearch('café')], ['11 [2]']],
    ['matches boards, except that of direct messages', [nav.updateSearch('gear')], ['11 [] 10']],
    ['opens a found board', [nav.updateSearch('gear'), nav.toggleSearchBoard(11)], ['11 [1,2]']],
  ])('%s', (_, dispatched, expected) => {
    expect(outline(...dispatched)).toEqual(expected);
  });

  it('finds talks only where they are', () => {
    const state = stateAfter(unread);
    // Board 10 comes first but has no talks, so the default is the first talk of board 11.
    expect(records.defaultTalkSelector(state)).toEqual({ entityId: 1, boardId: 11, talkId: 1 });
    expect(records.validTalkSelector(state, '2', '11', '1')).toEqual({ entityId: 1, boardId: 11, talkId: 2 });
    // Talk 2 exists, but not in board 50, so the combination is refused. User 8 below appears only
    // in a talk with 9 as well, which is not a talk with that member alone.
    expect(records.validTalkSelector(state, 2, 50, 1)).toBeUndefined();
    expect(records.memberTalkSelector(state, '7')?.talkId).toBe(51);
    expect(records.memberTalkSelector(state, 8)).toBeUndefined();
    // The total is 4 + 6 = 10, which is shown as "+9".
    expect(records.totalUnreadMessagesCountToDisplaySelector(state)).toBe('+9');
  });
});

it('shows a welcome in an empty talk and a notice in a read-only one', () => {
  const lines = (count: number, canPost: boolean, entityId = 1) =>
    getTalkSystemMessageByEntity(entityId, false, 'Boots', count, canPost)?.split('\n').length;
  // Lines are counted instead of comparing texts, so the wording can change freely. The read-only
  // notice adds one line to the welcome, except in direct messages (entity 5), where the welcome
  // stands alone.
  const welcome = lines(0, true) ?? 0;
  expect([lines(3, true), lines(3, false), lines(0, false)]).toEqual([undefined, 1, welcome + 1]);
  expect(lines(0, false, 5)).toBe(lines(0, true, 5));
});

// Brazilian Portuguese and Chinese keep their region, French loses it, and Bulgarian falls back to
// English.
it('maps locales to editor languages', () => {
  expect(['pt-BR', 'fr-FR', 'bg-BG', 'zh-CN'].map(getEditorLanguage)).toEqual([
    'pt_br',
    'fr',
    'en_us',
    'zh_cn',
  ]);
});
