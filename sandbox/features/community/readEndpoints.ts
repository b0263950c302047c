/*
 * Serves the GET endpoints of the community: sidebar, message pages, single messages, permissions,
 * unread counts and member lists. Handlers resolve a talk or message through the model's access
 * checks, then shape the result with the JSON builders. Reading is not always free of side
 * effects: opening the newest page of a talk moves the learner's read mark, and so can asking for
 * permissions.
 */
import { signedIn } from '../../http/access';
import { type Fields, oneOf, optionalText, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import { boards, DIRECT_BOARD_ID, entities, reactions } from './data';
import { messageJson, permissionsJson, personJson, talkJson } from './json';
import {
  boardOf,
  markRead,
  membersOf,
  messageOf,
  messagesOf,
  peopleOf,
  talkOf,
  talksOf,
  unreadCounts,
} from './model';

const limitOf = (query: Fields) => {
  const limit = Number(text(query, 'limit'));
  // Refuses "0", "2.5" and "abc". Zero matters most, since slice(-0) would return the whole list
  // instead of nothing.
  if (!Number.isInteger(limit) || limit < 1) throw malformed('"limit" must be a positive integer');
  return limit;
};

export const readEndpoints = [
  route('GET', '/communities/getLeftSideBar', signedIn, ({ state, learner, query }) => {
    oneOf(query, 'showDirectMessages', ['1']);
    const talks = talksOf(state, learner);
    // A board whose talks are all hidden from the learner is left out. The direct-message board
    // stays even when empty. Its id is a string by then, hence the Number in the last filter.
    const boardsOf = (entityId: number) =>
      boards
        .filter(board => board.entityId === entityId)
        .map(({ id, name, general, internal, picture }) => ({
          id: String(id),
          name,
          general: general ? 1 : 0,
          internal: internal ? 1 : 0,
          picture,
          talks: talks.filter(talk => talk.boardId === id).map(talk => talkJson(state, talk, learner.id)),
        }))
        .filter(board => board.talks.length > 0 || Number(board.id) === DIRECT_BOARD_ID);
    return { communityEntities: entities.map(entity => ({ ...entity, boards: boardsOf(entity.id) })) };
  }),

  route('GET', '/communities/getTalkMessages', signedIn, ({ state, learner, query }) => {
    oneOf(query, 'getTrainingMessage', ['1']);
    const talk = talkOf(state, learner, text(query, 'talkId'));
    const before = optionalText(query, 'currentOldestMessageId');
    // No cursor means that the learner opens the talk at its end, so everything in it becomes
    // read. Loading older pages leaves the mark alone.
    if (before === undefined) markRead(state, learner.id, talk);
    else if (!/^\d+$/.test(before)) throw malformed('"currentOldestMessageId" must be an id');
    // Takes the newest messages below the cursor, still oldest first. With reports 1001 to 1130
    // and a limit of 50, the first page is 1081 to 1130; passing 1081 back gives 1031 to 1080. An
    // empty page returns null as the cursor.
    const page = messagesOf(state, talk)
      .filter(({ id }) => id < Number(before ?? Infinity))
      .slice(-limitOf(query));
    return {
      currentOldestMessageId: page[0]?.id ?? null,
      talkMessages: page.map(message => messageJson(state, talk, message, learner.id)),
      canPostMessageOnSelectedTalk: !talk.isReadOnly,
      canDeleteSelectedTalk: false,
      canReactMessageOnSelectedTalk: true,
      allReactions: reactions,
    };
  }),

  route('GET', '/communities/getMessage', signedIn, ({ state, learner, query }) => {
    const { message, talk } = messageOf(state, learner, text(query, 'messageId'));
    // Built without a viewer, so the result carries no permissions; clients have
    // getUserPermissionsOnMessage for those.
    return {
      ...messageJson(state, talk, message),
      idforumentity: boardOf(talk)?.entityId,
      idforumcategory: talk.boardId,
      idforumtopic: talk.id,
    };
  }),

  route('GET', '/communities/getUserPermissionsOnMessage', signedIn, ({ state, learner, query }) => {
    const talk = talkOf(state, learner, text(query, 'talkId'));
    if (query.setLastReadMessage === '1') markRead(state, learner.id, talk);
    // Works from the creator id in the query and looks up no message. Editing and deleting compare
    // the stored author again.
    return permissionsJson(talk, Number(text(query, 'creatorId')), learner.id);
  }),

  route('GET', '/communities/getTalksUnreadMessagesCount', signedIn, ({ state, learner, query }) => {
    oneOf(query, 'getTrainingMessage', ['1']);
    const ids = text(query, 'talkIdsImploded').split(',').map(Number);
    // Ids of talks that the learner cannot see are dropped silently, so one stale id does not fail
    // the whole request.
    const talks = talksOf(state, learner).filter(({ id }) => ids.includes(id));
    return { talksUnreadMessagesCount: unreadCounts(state, learner, talks) };
  }),

  route('GET', '/communities/getTotalUnreadMessagesCount', signedIn, ({ state, learner, query }) => {
    oneOf(query, 'getTotalUnreadMessagesCountByTalk', ['true']);
    return { totalUnreadMessagesCountByTalk: unreadCounts(state, learner, talksOf(state, learner)) };
  }),

  route('GET', '/communities/getTalkMembersList', signedIn, ({ state, learner, query }) => ({
    membersList: membersOf(state, talkOf(state, learner, text(query, 'talkId'))).map(personJson),
  })),

  route('GET', '/communities/getUsersAvailableToOpenDirectMessage', signedIn, ({ state, learner, query }) => {
    const search = optionalText(query, 'search')?.trim().toLowerCase() ?? '';
    // The sort gives each request the same order, which the cursor below depends on.
    const found = peopleOf(state)
      .filter(person => person.id !== learner.id && nameOf(person).toLowerCase().includes(search))
      .sort((a, b) => nameOf(a).localeCompare(nameOf(b)));
    const cursor = optionalText(query, 'lastShownUser');
    // findIndex yields -1 when nothing matches, so start becomes 0 both without a cursor and with
    // an unknown one; the next line tells the two apart. A cursor at index 9 starts the page at
    // 10.
    const start = found.findIndex(({ id }) => String(id) === cursor) + 1;
    if (cursor !== undefined && start === 0) throw malformed('"lastShownUser" belongs to another search');
    // With 25 people and a limit of 10 the pages start at 0, 10 and 20. The last ends at 25, so
    // lastShownUser is null and paging stops.
    const page = found.slice(start, start + limitOf(query));
    return {
      availableUsers: page.map(person => ({ ...personJson(person), userId: String(person.id) })),
      lastShownUser: start + page.length < found.length ? page.at(-1)?.id : null,
    };
  }),
];
