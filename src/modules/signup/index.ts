export { settingsReducer } from './reducer';
export { signupSettingsSaga } from './sagas';
