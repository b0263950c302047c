import { api } from '#/core/api/api';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, type Saga, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { whenOnline, withErrorFlag, withFailureToast } from '#/core/store/failures';
import { type FlagName, storeFlag, withFlag } from '#/core/store/flags';
import {
  fetchFirstPage,
  loadFirstPage,
  loadNextPage,
  type PagedList,
  replaceList,
} from '#/core/store/paging';
import { escapeTypedText, formatForRichTextEditor } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';

import * as actions from './actions';
import { FLAGS, getTrainingBoardFlagKey, NB_PER_FETCH } from './constants';
import { formatTrainingBoards, type TrainingBoardsResponse } from './formatters';
import {
  trainingBoardSelector,
  trainingBoardsNextCursorSelector,
  trainingBoardsSearchTermSelector,
  trainingBoardsTrainingIdSelector,
} from './selectors';

function* fetchBoardsToShare(trainingId: number, searchTerm: string, cursor: string | null) {
  const response = yield* api.get<TrainingBoardsResponse>('/communities/getBoardsToShare', {
    useCursorPagination: 1,
    training: trainingId,
    limit: NB_PER_FETCH,
    search: searchTerm,
    nextCursor: cursor ?? '',
  });
  const page = formatTrainingBoards(response);
  yield* put(actions.storeTrainingBoards({ ...page, reset: !cursor, trainingId, searchTerm }));
  return page.nextCursor;
}

const targetsList = (trainingId: number, searchTerm: string): PagedList => ({
  flags: FLAGS,
  fetchPage: cursor => fetchBoardsToShare(trainingId, searchTerm, cursor),
  selectNextCursor: trainingBoardsNextCursorSelector,
});

/** Sets `errorFlag` instead of running the saga when offline or when `isPossible` is false. */
function* requireOnline(isPossible: boolean, errorFlag: FlagName, saga: Saga): Saga {
  if (isPossible) yield* whenOnline(errorFlag, saga);
  else yield* put(storeFlag(errorFlag, true));
}

const fetchBoardsToShareSaga = ({ payload: { trainingId } }: ReturnType<typeof actions.fetchBoardsToShare>) =>
  requireOnline(Boolean(trainingId), FLAGS.error, loadFirstPage(targetsList(trainingId, '')));

function* search(list: PagedList): Saga {
  yield* withErrorFlag(FLAGS.error, fetchFirstPage(list));
  // Keeps the spinner from flashing when the server is fast.
  yield* delay(metrics.SEARCH_DEBOUNCE_DURATION);
}

function refreshBoardsToShareSaga({
  payload: { trainingId, searchTerm },
}: ReturnType<typeof actions.refreshBoardsToShare>) {
  const list = targetsList(trainingId, searchTerm);
  return requireOnline(
    Boolean(trainingId),
    FLAGS.error,
    replaceList(list, withFlag(FLAGS.refreshing, search(list))),
  );
}

function* loadMoreBoardsToShareSaga({
  payload: { trainingId },
}: ReturnType<typeof actions.loadMoreBoardsToShare>): Saga {
  const cursor = yield* select(trainingBoardsNextCursorSelector);
  const list = targetsList(trainingId, yield* select(trainingBoardsSearchTermSelector));
  yield* requireOnline(Boolean(trainingId && cursor), FLAGS.loadingMoreError, loadNextPage(list));
}

function* share(trainingId: number, key: string, fields: object): Saga {
  yield* api.post(`/communities/shareTrainingInCommunity/${trainingId}`, fields);
  // The same keys name the targets of every training, and another one may have been opened meanwhile.
  if ((yield* select(trainingBoardsTrainingIdSelector)) === trainingId)
    yield* put(actions.storeSharedTrainingBoard(key));
}

function* shareTrainingOnCommunitySaga({
  payload,
}: ReturnType<typeof actions.shareTrainingOnCommunity>): Saga {
  const { trainingId, trainingBoardId, message } = payload;
  const target = yield* select(trainingBoardSelector, trainingBoardId);
  if (!trainingId || !target || !(yield* select(isConnectedSelector))) return;
  const fields = {
    message: formatForRichTextEditor(escapeTypedText(message)),
    ...(target.type === 'user' ? { user: target.userId } : { talk: target.talkId }),
  };
  yield* withFlag(
    getTrainingBoardFlagKey('TRAINING_SHARING', trainingBoardId),
    withFailureToast('Failed to share a training', share(trainingId, trainingBoardId, fields)),
  );
}

export const trainingBoardsSaga: WatcherList = [
  takeEvery(actions.fetchBoardsToShare, fetchBoardsToShareSaga),
  takeEvery(actions.refreshBoardsToShare, refreshBoardsToShareSaga),
  takeEvery(actions.loadMoreBoardsToShare, loadMoreBoardsToShareSaga),
  takeEvery(actions.shareTrainingOnCommunity, shareTrainingOnCommunitySaga),
];
