import { ApiClient } from '#/core/api/ApiClient';
import { readList, type ServerList } from '#/core/api/values';
import { FLAGS as COMPANY_FLAGS } from '#/core/company/companyInfos';
import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { formatUserCustomFields, type ServerCustomField } from '#/core/profile/customFields';
import { storeServer, storeSubdomain } from '#/core/session/authActions';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { AuthSession } from '#/core/session/AuthSession';
import { call, type Saga, put, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { withErrorFlag } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';

import {
  fetchCompanyInfoSettings,
  fetchCustomFieldsAuth,
  fetchLanguages,
  type Languages,
  storeCustomFieldsAuth,
  storeLanguages,
} from './actions';
import { FLAGS } from './constants';

type ServerLanguage = { id: number | string; fullname: string };

const formatLanguages = (list: ServerList<ServerLanguage>): Languages =>
  Object.fromEntries(readList(list).map(({ id, fullname }) => [id, { label: fullname }]));

function* askCompanyServer<Reply>(path: string, subdomain: string | null): Saga<Reply> {
  const server = yield* select(serverSelector);
  return yield* call(ApiClient.sendWithoutToken<Reply>, 'GET', path, null, subdomain, server);
}

function* loadLanguages(): Saga {
  try {
    const languages = yield* askCompanyServer<ServerList<ServerLanguage>>(
      '/languages?customDomainFirst=1',
      null,
    );
    yield* put(storeLanguages(formatLanguages(languages)));
  } catch {
    yield* put(storeFlag(FLAGS.FETCH_LANGUAGES_ERROR, true));
  }
}

const fetchLanguagesSaga = () => withFlag(FLAGS.FETCH_LANGUAGES_LOADING, loadLanguages());

function* loadCustomFields(): Saga {
  try {
    const fields = yield* askCompanyServer<ServerList<ServerCustomField>>(
      '/customfields/getCustomfieldsForSignup?customDomainFirst=1',
      yield* select(subdomainSelector),
    );
    yield* put(storeCustomFieldsAuth(formatUserCustomFields(readList(fields))));
  } catch {
    yield* put(storeFlag(FLAGS.FETCH_CUSTOM_FIELDS_ERROR, true));
  }
}

const fetchCustomFieldsSaga = () => withFlag(FLAGS.FETCH_CUSTOM_FIELDS_LOADING, loadCustomFields());

/** Uses the company selected on the sign-in page for subsequent requests. */
function* adoptCompany(): Saga {
  const previous = yield* select(subdomainSelector);
  if (previous !== AuthSession.subdomain) yield* put(storeCustomFieldsAuth({}));
  yield* put(storeSubdomain(AuthSession.subdomain));
  yield* put(storeServer(AuthSession.server));
}

function* loadCompanySettings(): Saga {
  yield* adoptCompany();
  yield* fetchCompanyInfos();
  yield* fetchCustomFieldsSaga();
  yield* fetchLanguagesSaga();
}

export const fetchCompanySettingsSaga = () =>
  withFlag(
    COMPANY_FLAGS.FETCH_COMPANY_SETTINGS_LOADING,
    withErrorFlag(COMPANY_FLAGS.FETCH_COMPANY_SETTINGS_ERROR, loadCompanySettings()),
  );

export const signupSettingsSaga: WatcherList = [
  takeEvery(fetchLanguages, fetchLanguagesSaga),
  takeEvery(fetchCustomFieldsAuth, fetchCustomFieldsSaga),
  takeEvery(fetchCompanyInfoSettings, fetchCompanySettingsSaga),
];
