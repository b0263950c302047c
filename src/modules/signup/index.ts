export { fetchLanguages } from './actions';
export { settingsReducer } from './reducer';
export { signupSettingsSaga } from './sagas';
export { customFieldsSelector } from './selectors';
