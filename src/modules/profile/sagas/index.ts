import {
  fetchCustomUserInfo,
  fetchProfile as fetchProfileAction,
  refreshProfile,
  refreshTerms,
  removeImageCache,
  requestAccountDeletion,
  updateLastBotDateChange,
  updateLastLoginDate,
  updatePassword,
  updateProfileImage,
  updateUser,
} from '#/core/profile/profileActions';
import { takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { offlineSagaGenerator } from '#/core/store/flowFactories';

import {
  refreshTermsSaga,
  requestAccountDeletionSaga,
  updateLastBotDateChangeSaga,
  updateLastLoginDateSaga,
  updatePasswordSaga,
  updateUserSaga,
} from './accountFlows';
import { removeImageCacheSaga, updateProfileImageSaga } from './pictureFlows';
import { fetchCustomUserInfoSaga, fetchProfileSaga, refreshProfileSaga } from './profileFlows';

export { fetchProfile } from './profileFlows';

export const profileSagas: WatcherList = [
  takeEvery(fetchProfileAction, fetchProfileSaga),
  takeEvery(refreshProfile, refreshProfileSaga),
  takeLatest(removeImageCache, removeImageCacheSaga),
  takeLatest(refreshTerms, offlineSagaGenerator(refreshTermsSaga)),
  takeLatest(updateLastLoginDate, offlineSagaGenerator(updateLastLoginDateSaga)),
  takeLatest(updateProfileImage, updateProfileImageSaga),
  takeLatest(updateLastBotDateChange, offlineSagaGenerator(updateLastBotDateChangeSaga)),
  takeLatest(requestAccountDeletion, offlineSagaGenerator(requestAccountDeletionSaga)),
  takeEvery(fetchCustomUserInfo, fetchCustomUserInfoSaga),
  takeLatest(updateUser, offlineSagaGenerator(updateUserSaga)),
  takeLatest(updatePassword, offlineSagaGenerator(updatePasswordSaga)),
];
