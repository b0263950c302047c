export { profileActions } from '#/core/profile/profileActions';
export { fetchProfile, profileSagas } from './sagas';
