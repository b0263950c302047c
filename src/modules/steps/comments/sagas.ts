import { api } from '#/core/api/api';
import { Analytics } from '#/core/services/Analytics';
import { EventBus } from '#/core/services/EventBus';
import {
  delay,
  put,
  type Saga,
  select,
  takeEvery,
  takeLatest,
  takeLeading,
  type WatcherList,
} from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { escapeTypedText, formatForRichTextEditor } from '#/kit/text/plainText';
import type { Id } from '#/modules/learning';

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

const FETCH_DELAY = 2000;

type PostResponse = { id?: Id; idparent?: Id | null; content: string; createdate: string };

function* loadComments(stepId: Id): Saga {
  const response = yield* api.get<CommentResponse[] | null>(`/stepcomments/getStepComments/${stepId}`);
  const { list, items } = formatComments(response);
  yield* put(storeStepComments(stepId, list));
  yield* put(storeStepCommentsItems(stepId, items));
  yield* put(storeFlag(COMMENT_FLAGS.error, false));
}

function* fetchComments(stepId: Id): Saga {
  yield* delay(FETCH_DELAY);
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
  const { displayName, firstname, lastname, img } = yield* select(state => state.profile);
  const commentId = Number(response.id);
  const comment = {
    parentCommentId: response.idparent ? Number(response.idparent) : null,
    commentId,
    commentContent: response.content,
    commentDate: response.createdate,
    userDisplayName: displayName,
    userFirstname: firstname,
    userLastname: lastname,
    userPicture: img,
  };
  yield* put(storeStepCommentsItems(stepId, { [commentId]: comment }));
  if (idParent === null) yield* put(insertCommentRef(stepId, commentId));
  else yield* put(insertSubCommentRef(stepId, idParent, commentId));
  EventBus.emit(EventBus.EVENTS.ON_COMMENT_SENT);
  Analytics.logEvent('SendStepComments', { stepId, isResponse: idParent !== null });
}

function* loadReplies(stepId: Id, parentId: number): Saga {
  const response = yield* api.get<CommentResponse[] | null>(`/stepcomments/getStepSubComments/${parentId}`);
  const { list, items } = formatSubcomments(response);
  yield* put(storeStepCommentsItems(stepId, items));
  yield* put(updateComment(stepId, parentId, { subCommentsList: list, subCommentsLoaded: true }));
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
  takeLeading(postStepComments, ({ payload }) =>
    withFlag(COMMENT_FLAGS.posting, withFailureToast('Failed to post the comment', postComment(payload))),
  ),
  takeEvery(fetchSubComments, fetchReplies),
];
