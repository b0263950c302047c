export { formatCustomFieldsToMiddleware } from '#/core/profile/customFields';
export { fetchCompanyInfoSettings, fetchLanguages } from './actions';
export { settingsReducer } from './reducer';
export { signupSettingsSaga } from './sagas';
export { authCustomFieldsGenerator, customFieldsSelector, languagesGenerator } from './selectors';
