export { fetchProfile, profileSagas } from './sagas';
