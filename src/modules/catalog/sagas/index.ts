import {
  takeEvery,
  takeLatest,
  takeLatestPerKey,
  takeLeadingPerKey,
  type WatcherList,
} from '#/core/store/effects';

import * as actions from '../actions';
import { favoriteTrainingSaga, unFavoriteTrainingSaga } from './favorites';
import {
  fetchCatalogSaga,
  fetchCatalogWithFiltersSaga,
  fetchLoadMoreTrainingsListSaga,
  fetchTrainingsListSaga,
  fetchTrainingsListWithFiltersSaga,
  loadMoreTrainingsSaga,
  refreshCatalogSaga,
  refreshTrainingsListSaga,
} from './lists';
import { registerToTrainingSaga, registerToTrainingWithOptionsSaga } from './registration';
import { searchUsersAvailableToShareTraining, shareTrainingByEmail } from './share';
import {
  fetchTrainingSaga,
  postTrainingReviewSaga,
  refetchTrainingSaga,
  refreshCatalogDetailSaga,
  showTrainingProgramSaga,
} from './training';

const byTraining = ({ payload }: { payload: { trainingId: number } }) => payload.trainingId;

export const catalogSaga: WatcherList = [
  // The paging helpers cancel outdated runs themselves.
  takeEvery(actions.fetchCatalog, fetchCatalogSaga),
  takeEvery(actions.fetchCatalogWithFilters, fetchCatalogWithFiltersSaga),
  takeEvery(actions.loadMoreTrainings, loadMoreTrainingsSaga),
  takeEvery(actions.refreshTrainings, refreshCatalogSaga),
  takeEvery(actions.fetchTrainingsList, fetchTrainingsListSaga),
  takeEvery(actions.fetchTrainingsListWithFilters, fetchTrainingsListWithFiltersSaga),
  takeEvery(actions.loadMoreTrainingsList, fetchLoadMoreTrainingsListSaga),
  takeEvery(actions.refreshTrainingsList, refreshTrainingsListSaga),

  takeLatestPerKey(actions.fetchTraining, byTraining, fetchTrainingSaga),
  takeLatestPerKey(actions.refetchTraining, byTraining, refetchTrainingSaga),
  takeLatestPerKey(actions.refreshCatalogDetail, byTraining, refreshCatalogDetailSaga),
  takeLatest(actions.showTrainingProgram, showTrainingProgramSaga),
  takeLatest(actions.searchUsersAvailableToShareTraining, searchUsersAvailableToShareTraining),

  takeEvery(actions.favoriteTraining, favoriteTrainingSaga),
  takeEvery(actions.unfavoriteTraining, unFavoriteTrainingSaga),
  takeLeadingPerKey(actions.registerToTraining, byTraining, registerToTrainingSaga),
  takeLeadingPerKey(actions.registerToTrainingWithOptions, byTraining, registerToTrainingWithOptionsSaga),
  takeLeadingPerKey(actions.postTrainingReview, byTraining, postTrainingReviewSaga),
  takeLeadingPerKey(actions.shareTrainingByEmail, byTraining, shareTrainingByEmail),
];
