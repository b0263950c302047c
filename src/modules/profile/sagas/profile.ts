import { ApiClient } from '#/core/api/ApiClient';
import { callWithTokenRefresh } from '#/core/api/callWithTokenRefresh';
import { objectToQueryParams } from '#/core/api/forms';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { formatUserCustomFields, type ServerCustomField } from '#/core/profile/customFields';
import { RULES_QUERY_PARAMS } from '#/core/profile/objectiveRules';
import { FLAGS, storeCustomFields, storeProfile } from '#/core/profile/profileActions';
import { formatProfile, type UserProfileReply } from '#/core/profile/profileFormatters';
import { lastFetchDateSelector, userIdSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { all, call, type Saga, put, select } from '#/core/store/effects';
import { storeFlag, withFlag } from '#/core/store/flags';
import { fetchPendingEvaluationsSilently } from '#/modules/evaluations';
import { fetchLanguages } from '#/modules/signup';

import { reportFailure } from './reportFailure';

const PROFILE_PATH = `/mobiles/getUserProfile${objectToQueryParams({
  objectiveTypes: Object.values(RULES_QUERY_PARAMS),
})}`;

const IDLE_LIMIT = 1000;

/** Keeps the work out of a running transition; some screens never come to rest. */
const untilIdle = () =>
  new Promise<void>(resolve => {
    // Safari has none.
    if (typeof requestIdleCallback === 'undefined') resolve();
    else requestIdleCallback(() => resolve(), { timeout: IDLE_LIMIT });
  });

/** Fails, with nothing stored, when the server does not answer as it should. */
export function* fetchProfile(downloadImages = true): Saga {
  const reply = yield* callWithTokenRefresh<UserProfileReply>(ApiClient.sendWithToken, ['GET', PROFILE_PATH]);
  const profile = formatProfile(reply);
  yield* put(
    storeProfile(
      profile.id,
      profile.displayName,
      profile.username,
      profile.firstname,
      profile.lastname,
      profile.img,
      profile.hidebexa,
      profile.certificates,
      profile.groups,
      profile.statistics,
      profile.roles,
      profile.objectives,
      profile.documents,
      profile.lastbotdatechange,
      profile.timezone,
      profile.description,
      profile.phonenumber,
      profile.email,
      profile.timeZones,
      profile.partnerId,
      profile.idrole,
      profile.roleName,
      profile.roleNewName,
    ),
  );
  if (downloadImages && profile.images.length > 0) {
    yield* put(downloadFiles(TYPE_IMAGE, 'profile', profile.images));
  }
}

function* fetchAll(): Saga {
  yield* all([fetchProfile(), fetchPendingEvaluationsSilently()]);
  yield* put(storeFlag('PROFILE_ERROR', false));
}

function* loadProfile(): Saga {
  yield* call(untilIdle);
  if (!(yield* select(isConnectedSelector))) {
    const lastFetchDate = yield* select(lastFetchDateSelector);
    yield* put(storeFlag('PROFILE_ERROR', lastFetchDate === null));
    return;
  }
  try {
    yield* fetchAll();
  } catch (error) {
    console.warn('The profile could not be fetched', error);
    yield* put(storeFlag('PROFILE_ERROR', true));
  }
}

function* reloadProfile(): Saga {
  try {
    yield* fetchAll();
  } catch (error) {
    reportFailure('The profile could not be refreshed', error);
  }
}

function* loadCustomFields(): Saga {
  try {
    const id = yield* select(userIdSelector);
    const { customfields } = yield* callWithTokenRefresh<{ customfields?: ServerCustomField[] }>(
      ApiClient.sendWithToken,
      ['GET', `/customfields/getCustomfieldsForUserAccount/${id}`],
    );
    yield* put(storeCustomFields(formatUserCustomFields(customfields)));
  } catch (error) {
    console.warn('The custom fields could not be fetched', error);
  }
  yield* put(fetchLanguages());
}

export const fetchProfileSaga = () => withFlag('PROFILE_LOADING', loadProfile());
export const refreshProfileSaga = () => withFlag('PROFILE_REFRESHING', reloadProfile());
export const fetchCustomUserInfoSaga = () =>
  withFlag(FLAGS.FETCH_COMPANY_LANGUAGES_LOADING, loadCustomFields());
