import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { userSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { EventBus } from '#/core/services/EventBus';
import {
  all,
  join,
  put,
  race,
  type Saga,
  select,
  spawn,
  take,
  takeEvery,
  takeLatest,
  takeLeading,
  type WatcherList,
} from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { repeatChanges } from '#/core/store/lateResponses';
import { escapeTypedText, formatForRichTextEditor } from '#/kit/text/plainText';
import type { Id } from '#/modules/learning';

import { stopStepTracking } from '../tracking/actions';
import {
  fetchStepComments,
  fetchSubComments,
  insertCommentRef,
  insertSubCommentRef,
  postStepComments,
  refreshStepComments,
  storeStepComments,
  storeStepCommentsItems,
  updateComment,
} from './actions';
import { COMMENT_FLAGS } from './constants';
import { type CommentResponse, formatComments, formatSubcomments } from './formatters';
import { commentsLastFetchDateSelector } from './selectors';

type PostResponse = { id?: Id; idparent?: Id | null; content: string; createdate: string };

function* storeReplies(stepId: Id, parentId: number): Saga {
  const response = yield* api.get<ServerList<CommentResponse>>(
    `/stepcomments/getStepSubComments/${parentId}`,
  );
  const { list, items } = formatSubcomments(response);
  yield* put(storeStepCommentsItems(stepId, items));
  yield* put(updateComment(stepId, parentId, { subCommentsList: list, subCommentsLoaded: true }));
}

const loadReplies = (stepId: Id, parentId: number) =>
  repeatChanges([insertSubCommentRef], storeReplies(stepId, parentId));

function* storeComments(stepId: Id): Saga<number[]> {
  const response = yield* api.get<ServerList<CommentResponse>>(`/stepcomments/getStepComments/${stepId}`);
  const { list, items } = formatComments(response);
  yield* put(storeStepComments(stepId, list));
  yield* put(storeStepCommentsItems(stepId, items));
  return list;
}

/** Also fetches the replies again that the learner has opened. */
function* loadComments(stepId: Id): Saga {
  const list = yield* repeatChanges([insertCommentRef], storeComments(stepId));
  yield* put(storeFlag(COMMENT_FLAGS.error, false));
  const stored = yield* select(state => state.stepcomments[stepId]?.items);
  const opened = list.filter(id => stored?.[id]?.subCommentsList);
  yield* all(opened.map(id => loadReplies(stepId, id)));
}

function* fetchComments(stepId: Id): Saga {
  const lastFetchDate = yield* select(commentsLastFetchDateSelector, stepId);
  yield* fetchOrUseStored(COMMENT_FLAGS.error, lastFetchDate !== null, loadComments(stepId));
}

function* postComment({ stepId, content, idParent }: ReturnType<typeof postStepComments>['payload']): Saga {
  const response = yield* api.post<PostResponse | null>('/stepcomments', {
    idstep: stepId,
    idparent: idParent ?? undefined,
    content: formatForRichTextEditor(escapeTypedText(content)),
  });
  if (!response?.id) throw new Error('The comment was not stored');
  const { firstname, lastname, img } = yield* select(state => state.profile);
  const commentId = Number(response.id);
  const comment = {
    parentCommentId: response.idparent ? Number(response.idparent) : null,
    commentId,
    commentContent: response.content,
    commentDate: response.createdate,
    userDisplayName: (yield* select(userSelector)).displayName,
    userFirstname: firstname,
    userLastname: lastname,
    userPicture: img,
  };
  yield* put(storeStepCommentsItems(stepId, { [commentId]: comment }));
  if (idParent === null) yield* put(insertCommentRef(stepId, commentId));
  else yield* put(insertSubCommentRef(stepId, idParent, commentId));
  Analytics.logEvent('SendStepComments', { stepId, isResponse: idParent !== null });
}

/** Detached, so that a slow post neither blocks nor clears the comment being written on the next step. */
function* sendComment({ payload }: ReturnType<typeof postStepComments>): Saga {
  const post = yield* spawn(withFailureToast, 'Failed to post the comment', postComment(payload));
  const { isPosted } = yield* race({ isPosted: join<boolean>(post), isStepClosed: take(stopStepTracking) });
  if (!isPosted) return;
  yield* put(storeFlag(COMMENT_FLAGS.error, false));
  EventBus.emit(EventBus.EVENTS.ON_COMMENT_SENT);
}

function* fetchReplies({ payload: { stepId, parentCommentId } }: ReturnType<typeof fetchSubComments>): Saga {
  yield* put(updateComment(stepId, parentCommentId, { subCommentsLoading: true }));
  yield* withFailureToast('Failed to fetch the replies to a comment', loadReplies(stepId, parentCommentId));
  yield* put(updateComment(stepId, parentCommentId, { subCommentsLoading: false }));
}

export const stepCommentsSaga: WatcherList = [
  takeLatest(fetchStepComments, ({ payload }) =>
    withFlag(COMMENT_FLAGS.loading, fetchComments(payload.stepId)),
  ),
  takeEvery(refreshStepComments, ({ payload }) =>
    withFlag(
      COMMENT_FLAGS.refreshing,
      withFailureToast('Failed to refresh the comments', loadComments(payload.stepId)),
    ),
  ),
  takeLeading(postStepComments, action => withFlag(COMMENT_FLAGS.posting, sendComment(action))),
  takeEvery(fetchSubComments, fetchReplies),
];
