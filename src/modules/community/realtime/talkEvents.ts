import type { Id } from '#/core/api/values';
import { userIdSelector } from '#/core/profile/profileSelectors';
import type { RootState } from '#/core/store/state';

import { deleteMessage, editMessage, handleNewSocketMessage, updateReactions } from '../actions';
import { SOCKET_EVENTS } from '../constants';
import type { ServerMessage } from '../responses';
import { messageSelector } from '../selectors/records';
import { toId } from '../utils';

export const MESSAGE_EVENTS = [
  SOCKET_EVENTS.POST,
  SOCKET_EVENTS.REACT,
  SOCKET_EVENTS.DELETE,
  SOCKET_EVENTS.EDIT,
] as const;

type Payload = ServerMessage & {
  reactId?: Id;
  userId?: Id;
  userRole?: Id;
  userAvatar?: string;
  userName?: string;
  reactionStatus?: unknown;
};

type Context = { state: RootState; talkId: number };

function toReactionAction(state: RootState, messageId: number, payload: Payload) {
  const { userId = null, userRole, userAvatar, userName, reactionStatus } = payload;
  const reactionId = toId(payload.reactId);
  // Without a status the reducer would toggle the signed-in user's own reaction.
  if (!reactionId || reactionStatus === undefined || reactionStatus === null) return undefined;
  const isAdded = Boolean(reactionStatus);
  const reaction = [messageId, reactionId, userId, userRole, userAvatar, userName] as const;
  if (toId(userId) !== toId(userIdSelector(state))) return updateReactions(...reaction, isAdded);

  // The user's own reaction: from another device, or the echo of one that was sent without a socket id.
  const hasReacted = Boolean(messageSelector(state, messageId).usersReactions?.items[reactionId]?.reacted);
  return hasReacted === isAdded ? undefined : updateReactions(...reaction);
}

/** The store action for an event of a talk's channel; undefined if the event is incomplete. */
export function toTalkAction(
  event: (typeof MESSAGE_EVENTS)[number],
  data: unknown,
  { state, talkId }: Context,
) {
  const payload: Payload = typeof data === 'object' && data !== null ? data : {};
  const messageId = toId(payload.id);
  if (!messageId) return undefined;
  switch (event) {
    case SOCKET_EVENTS.POST:
      return handleNewSocketMessage(talkId, messageId, payload);
    case SOCKET_EVENTS.REACT:
      return toReactionAction(state, messageId, payload);
    case SOCKET_EVENTS.DELETE:
      return deleteMessage(talkId, messageId);
    case SOCKET_EVENTS.EDIT:
      return typeof payload.content === 'string'
        ? editMessage(messageId, payload.content, talkId)
        : undefined;
  }
}
