/*
 * Carries out the user's writes in a talk: posting, editing, deleting and reacting. Each exported
 * saga wraps a worker that reports failure by throwing, so that the surrounding helper can show a
 * toast. Posts, edits and deletions touch the stored messages only after the server has answered,
 * while a reaction is stored first and undone on failure. Every request passes on the talk's
 * socket id when there is one.
 */
import { api } from '#/core/api/api';
import { uploadS3File } from '#/core/api/uploads';
import { DateUtils, GlobalDateFormats } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast, withFailureWarning } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { escapeTypedText, formatForRichTextEditor } from '#/kit/text/plainText';

import * as actions from '../actions';
import { getMessageFlagKey, getTalkFlagKey } from '../constants';
import { formatMessage } from '../formatters';
import { communitySocket } from '../realtime/communitySocket';
import type { ServerMessage } from '../responses';
import { isDirectTalkSelector, messageSelector, talkSelector } from '../selectors/records';
import type { CommunityMessage, PendingAttachment } from '../types';
import { toId } from '../utils';
import { fetchListedMessage, fetchNewestPage, pendingReactions } from './reading';

type Post = ReturnType<typeof actions.postMessage>['payload'];

/**
 * The temporary id ends the file name, so attachments named at the same formatted time still
 * differ as long as their temporary ids do.
 */
function* uploadAttachment(attachment: PendingAttachment): Saga<number> {
  const baseName = DateUtils.currentUtcDate(GlobalDateFormats.file) + attachment.tempId;
  const { fileId } = yield* uploadS3File(attachment, { bucket: 'picture', path: 'community/', baseName });
  if (!fileId) throw new Error('The server did not store the attachment');
  return fileId;
}

/** Uploads one file after another and stops at the first failure. */
function* uploadAttachments(talkId: number, attachments: PendingAttachment[]): Saga<number[]> {
  const fileIds: number[] = [];
  for (const attachment of attachments) {
    const { tempId } = attachment;
    try {
      // Because uploads run in sequence, the ids come out in the same order as the attachments.
      fileIds.push(
        yield* withFlag(getTalkFlagKey('UPLOAD_FILE_LOADING', talkId, tempId), uploadAttachment(attachment)),
      );
    } catch (error) {
      // The error is flagged for this attachment and then rethrown, which keeps sendPost from
      // posting with a file missing. If the second of three uploads fails, the first is marked
      // done, the second is marked failed and the third never starts.
      yield* put(storeFlag(getTalkFlagKey('UPLOAD_FILE_ERROR', talkId, tempId), true));
      throw error;
    }
    yield* put(storeFlag(getTalkFlagKey('UPLOAD_FILE_DONE', talkId, tempId), true));
  }
  return fileIds;
}

function* logPost({ talkId, content }: Post, { files = {} }: CommunityMessage): Saga {
  const isDirect = yield* select(isDirectTalkSelector, talkId);
  const types = Object.values(files).map(file => file.type);
  // In a direct talk the spread of false adds no key, so the typed text is left out of the event.
  Analytics.logEvent('CommunitySendMessage', {
    ...(!isDirect && { context: content }),
    has_picture: types.includes('image'),
    has_video: types.includes('video'),
  });
}

function* sendPost(post: Post): Saga {
  const { talkId, content, onSuccess, answeredMessageId, attachments } = post;
  // If the post fails, the composer reads this flag and shows the text again.
  yield* put(storeFlag(getTalkFlagKey('UNSENT_TEXT', talkId), content));
  const fileIds =
    attachments.length > 0
      ? yield* withFlag(
          getTalkFlagKey('UPLOAD_FILES_LOADING', talkId),
          uploadAttachments(talkId, attachments),
        )
      : [];
  // The typed text is escaped before it is formatted for the rich text editor, so that characters
  // such as < are sent as text and not as markup.
  const response = yield* api.post<{ insertedMessage?: ServerMessage } | null>('/communities/postMessage', {
    'fileIds[]': fileIds,
    talkId,
    messageContent: formatForRichTextEditor(escapeTypedText(content)),
    answeredMessageId: answeredMessageId ?? undefined,
    socket_id: communitySocket.getSocketId(talkId),
  });
  // An answer without an inserted message ends the saga without an error: the unsent text stays
  // stored and onSuccess is not called.
  if (!response?.insertedMessage) return;

  const messageId = toId(response.insertedMessage.id);
  if (!messageId) throw new Error('The posted message has no id');
  const message = formatMessage(response.insertedMessage);
  yield* logPost(post, message);
  yield* put(actions.storeInsertedMessage(talkId, messageId, message));
  yield* put(storeFlag(getTalkFlagKey('UNSENT_TEXT', talkId), ''));
  onSuccess();

  // The reducer refuses the message if a newer one arrived before the response.
  const talk = yield* select(talkSelector, talkId);
  // The post has already succeeded here, so a failed refresh is only a warning and does not fail
  // the post.
  if (!talk?.messages?.includes(messageId)) {
    yield* withFailureWarning('Failed to refresh a talk after a post', fetchNewestPage(talkId));
  }
}

export const postMessageSaga = ({ payload }: ReturnType<typeof actions.postMessage>) =>
  withFlag(
    getTalkFlagKey('POST_LOADING', payload.talkId),
    withFailureToast('Failed to post a message', sendPost(payload)),
  );

type EditAction = ReturnType<typeof actions.postUpdatedMessage>;
type Edit = EditAction['payload'];

/** The server may rewrite the HTML, so only the old text or a removed file shows that an edit was lost. */
function* isEditMissing({ talkId, messageId, messageContent, messageFiles }: Edit): Saga<boolean> {
  // This must be read before sendEdit dispatches editMessage, while the store still holds the old
  // text to compare with.
  const before = yield* select(messageSelector, messageId);
  const after = yield* fetchListedMessage(talkId, messageId);
  // A message that can't be found proves nothing, so the edit counts as done.
  if (!after) return false;
  // The second test covers edits that only remove files: their text is the same before and after,
  // so finding the old text is no sign of a lost edit.
  const hasOldText = after.content === before.content && after.content !== messageContent;
  // If the edit keeps two files and the server still lists three, 3 > 2 shows that the removal was
  // lost.
  return hasOldText || Object.keys(after.files ?? {}).length > messageFiles.length;
}

function* sendEdit(edit: Edit): Saga {
  const { talkId, messageId, messageContent, messageFiles } = edit;
  // The route is remembered before the request, because the user may leave while it runs and going
  // back would then close another screen.
  const isStillOnTop = rememberRoute();
  const fileIds = messageFiles.map(file => file.id);
  const response = yield* api.post('/communities/editMessage', {
    messageId,
    messageContent,
    'fileIds[]': fileIds,
    socketId: communitySocket.getSocketId(talkId),
  });
  // A blank answer alone is not a failure; it only triggers the check. Throwing here, before the
  // store is updated, leaves the old message in place.
  if (isBlank(response) && (yield* isEditMissing(edit))) throw new Error('The message did not change');
  yield* put(actions.editMessage(messageId, messageContent, talkId));
  // These are the ids of the files the edit keeps, the same list that was sent to the server.
  yield* put(actions.removeFileFromAttachment(messageId, fileIds));
  if (isStillOnTop()) NavigationService.goBack();
  ToastService.showSuccess(i18n.t('message_edited'));
}

export const postUpdatedMessageSaga = ({ payload }: EditAction) =>
  withFlag(
    getMessageFlagKey('EDIT_LOADING', payload.messageId),
    withFailureToast('Failed to edit a message', sendEdit(payload)),
  );

type DeleteAction = ReturnType<typeof actions.postDeleteMessage>;

function* sendDelete({ talkId, messageId, onSuccess }: DeleteAction['payload']): Saga {
  const socketId = communitySocket.getSocketId(talkId);
  // The socket id is an optional last path segment, encoded so that it can't split into more:
  // message 7 with socket id 'a/b' ends in /7/a%2Fb, and without one in /7.
  const response = yield* api.delete(
    `/communities/deleteMessage/${messageId}${socketId ? `/${encodeURIComponent(socketId)}` : ''}`,
  );
  // After a blank answer, the deletion fails only if the message can still be fetched.
  if (isBlank(response) && (yield* fetchListedMessage(talkId, messageId)))
    throw new Error('The message is still there');
  yield* put(actions.deleteMessage(talkId, messageId));
  ToastService.showSuccess(i18n.t('message_deleted'));
  onSuccess?.();
}

export const postDeleteMessageSaga = ({ payload }: DeleteAction) =>
  withFlag(
    getMessageFlagKey('DELETE_LOADING', payload.messageId),
    withFailureToast('Failed to delete a message', sendDelete(payload)),
  );

type ReactAction = ReturnType<typeof actions.reactToMessage>;

function* sendReaction({ messageId, reactionId, talkId }: ReactAction['payload']): Saga {
  const response = yield* api.post('/communities/reactMessage', {
    message: messageId,
    reaction: reactionId,
    socket_id: communitySocket.getSocketId(talkId) ?? '',
  });
  // A blank answer does not throw, so it only skips the analytics event.
  if (response) Analytics.logEvent('CommunityReactOnMessage', { reactionId });
}

/** Toggles the reaction at once, and takes it back if the request fails. */
export function* reactToMessageSaga({ payload }: ReactAction): Saga {
  const { id, idrole, img, displayName } = yield* select(userSelector);
  // The same action object is dispatched to add and to undo the reaction, and serves as the key in
  // pendingReactions, so it must not be rebuilt in between.
  const toggle = actions.updateReactions(payload.messageId, payload.reactionId, id, idrole, img, displayName);
  pendingReactions.add(toggle);
  try {
    yield* put(toggle);
    const isAccepted = yield* withFailureToast('Failed to react to a message', sendReaction(payload));
    // The undo happens inside the try block, so the toggle stays registered as pending until it
    // has been taken back.
    if (!isAccepted) yield* put(toggle);
  } finally {
    pendingReactions.delete(toggle);
  }
}
