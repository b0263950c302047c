/*
 * Connects the profile actions to their sagas and gathers the watchers in one list. The effect
 * chosen for each action decides what happens when it comes again during a run: takeLatest cancels
 * the run, takeEvery lets both go on, and takeLeading ignores the newcomer. Some sagas are also
 * wrapped in offlineSagaGenerator before they are registered.
 */
import {
  fetchCustomUserInfo,
  fetchProfile as fetchProfileAction,
  openCertificate,
  refreshProfile,
  refreshProfileSilently,
  refreshTerms,
  removeImageCache,
  requestAccountDeletion,
  startProfileEdit,
  updateLastBotDateChange,
  updateLastLoginDate,
  updatePassword,
  updateProfileImage,
  updateUser,
} from '#/core/profile/profileActions';
import { takeEvery, takeLatest, takeLeading, type WatcherList } from '#/core/store/effects';
import { offlineSagaGenerator } from '#/core/store/sagaFactories';

import {
  refreshTermsSaga,
  requestAccountDeletionSaga,
  updateLastBotDateChangeSaga,
  updateLastLoginDateSaga,
  updatePasswordSaga,
  updateUserSaga,
} from './account';
import { removeImageCacheSaga, updateProfileImageSaga } from './picture';
import {
  fetchCustomUserInfoSaga,
  fetchProfileSaga,
  openCertificateSaga,
  refreshEditedProfileSaga,
  refreshProfileSaga,
  refreshProfileSilentlySaga,
} from './profile';

export { fetchProfile } from './profile';

/**
 * Fetching and refreshing share one watcher, so the later action cancels the earlier one whichever
 * of the two it was; separate watchers would let both run at once. Certificates use takeLeading,
 * so a second tap during the refresh does not open a second page.
 */
export const profileSagas: WatcherList = [
  takeLatest<ReturnType<typeof fetchProfileAction | typeof refreshProfile>>(
    [fetchProfileAction, refreshProfile],
    action => (refreshProfile.match(action) ? refreshProfileSaga() : fetchProfileSaga()),
  ),
  takeEvery(refreshProfileSilently, refreshProfileSilentlySaga),
  takeLatest(removeImageCache, removeImageCacheSaga),
  takeLatest(refreshTerms, offlineSagaGenerator(refreshTermsSaga)),
  takeLatest(updateLastLoginDate, offlineSagaGenerator(updateLastLoginDateSaga)),
  takeLatest(updateProfileImage, updateProfileImageSaga),
  takeLatest(updateLastBotDateChange, offlineSagaGenerator(updateLastBotDateChangeSaga)),
  takeLatest(requestAccountDeletion, offlineSagaGenerator(requestAccountDeletionSaga)),
  takeLeading(openCertificate, openCertificateSaga),
  takeEvery(fetchCustomUserInfo, fetchCustomUserInfoSaga),
  takeLatest(startProfileEdit, offlineSagaGenerator(refreshEditedProfileSaga)),
  takeLatest(updateUser, offlineSagaGenerator(updateUserSaga)),
  takeLatest(updatePassword, offlineSagaGenerator(updatePasswordSaga)),
];
