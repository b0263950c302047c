import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import { i18n } from '#/core/i18n/i18n';
import { toFormItems } from '#/core/profile/customFields';
import { checkPasswords } from '#/core/profile/formRules';
import { AuthSession } from '#/core/session/AuthSession';

import { startStore } from '../../../tests/unit/runningStore';
import { startTestSandbox } from '../../../tests/unit/sandbox';

import { checkForm, emptyForm, toRegistration } from './registrationForm';
import { fetchCompanySettingsSaga, signupSettingsSaga } from './sagas';
import { authCustomFieldsGenerator, languagesGenerator } from './selectors';

const required = i18n.t('register_form.field_required');

describe('the settings of the form', () => {
  const platform = startTestSandbox();
  const requests = (path: string) => platform.control.requests(path);

  it('come from the server of the company that was found', async () => {
    const { store, run } = startStore(signupSettingsSaga);
    Object.assign(AuthSession, { subdomain: 'tindral', server: 'aws' });
    await run(fetchCompanySettingsSaga).result;
    const labels = authCustomFieldsGenerator()(store.getState()).map(({ label }) => label);
    expect(labels).toEqual(['First day at work', 'Store', 'Region *']);
    const languages = languagesGenerator()(store.getState()).map(({ label }) => label);
    expect(languages.slice(0, 4)).toEqual([i18n.t('language'), 'Čeština', 'Deutsch', 'English']);
    expect(requests('/languages')[0]?.headers['x-subdomain']).toBe('');

    Object.assign(AuthSession, { subdomain: 'mellby', server: 'ovh' });
    await run(fetchCompanySettingsSaga).result;
    expect(companyIdSelector(store.getState())).toBe(2);
    expect(requests('/').every(({ refusal }) => refusal === null)).toBe(true);
  });

  it('are not mixed between two companies when the second request fails', async () => {
    const { store, run } = startStore();
    Object.assign(AuthSession, { subdomain: 'tindral', server: 'aws' });
    await run(fetchCompanySettingsSaga).result;
    Object.assign(AuthSession, { subdomain: 'elsewhere' });
    await run(fetchCompanySettingsSaga).result;
    const { flags, settings } = store.getState();
    expect(flags).toMatchObject({
      FETCH_COMPANY_SETTINGS_ERROR: true,
      FETCH_COMPANY_SETTINGS_LOADING: false,
    });
    expect(settings.customFields).toEqual({});
  });
});

describe('form validation', () => {
  const policy = { type: 'alphanum', minimumLength: 8 };
  const filled = {
    email: 'Ola.Berg@tindral.example',
    password: 'Spring2027',
    confirmPassword: 'Spring2027 ',
    firstName: 'Ola',
    lastName: 'Berg',
    language: '9',
  };
  const customFields = toFormItems({
    7: { type: 'date', label: 'Day', isRequired: true },
    9: { type: 'text_dropdown', label: 'Store', isRequired: false, options: { 90: { label: 'Leeds' } } },
    12: { type: 'holograph', label: 'Unknown', isRequired: true },
  });

  it('reports password errors immediately', () => {
    const check = (password: string, confirmPassword: string) =>
      checkPasswords({ ...filled, password, confirmPassword }, policy);
    expect(check('', 'x')).toEqual({});
    expect(check('Spring2027', '')).toEqual({ confirmPassword: i18n.t('password_error_messages.mismatch') });
    expect(check('abcdefgh', 'abcdefgh ')).toEqual({ password: i18n.t('password_error_messages.alphanum') });
  });

  it('requires every mandatory field that it can show', () => {
    const names = ['email', 'password', 'confirmPassword', 'firstName', 'lastName', 'language', '7'];
    expect(checkForm(emptyForm, {}, customFields)).toEqual(
      Object.fromEntries(names.map(name => [name, required])),
    );
    expect(checkForm(filled, { 7: new Date(), 9: 'Leeds' }, customFields)).toEqual({});
    expect(checkForm({ ...filled, email: 'ola@tindral' }, { 7: '', 9: 'leeds' }, customFields)).toEqual({
      email: i18n.t('register_form.mail_valid'),
      7: required,
      9: i18n.t('register_form.invalid_custom_field_value'),
    });
  });

  it('accepts and removes spaces around the email address, but keeps those of the password', () => {
    const pasted = { ...filled, email: 'ola@tindral.example ' };
    expect(checkForm(pasted, { 7: new Date() }, customFields)).toEqual({});
    expect(toRegistration(pasted, {})).toMatchObject({
      email: 'ola@tindral.example',
      confirmpassword: 'Spring2027 ',
    });
  });
});
