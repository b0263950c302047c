/*
 * Loads the learner's profile and custom fields, refreshes them, and opens certificates. The
 * loads, refreshes and certificate taps all get the profile through fetchProfile, and differ in
 * the flag, message or fallback they put around it. A first load, a pull and a silent refresh can
 * overlap, so they are raced against each other's actions. PROFILE_FLAGS.error is shared by all
 * three and doubles as the signal that ends a load or a pull early.
 */
import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { formatUserCustomFields, type ServerCustomField } from '#/core/profile/customFields';
import { RULES_QUERY_PARAMS } from '#/core/profile/objectiveRules';
import {
  fetchProfile as fetchProfileAction,
  FLAGS,
  type openCertificate,
  refreshProfile,
  storeCustomFields,
  storeLastBotDateChange,
  storeProfile,
  storeProfileImage,
  storeUpdatedUser,
} from '#/core/profile/profileActions';
import { formatProfile, type UserProfileReply } from '#/core/profile/profileFormatters';
import { certificatesSelector, lastFetchDateSelector, userIdSelector } from '#/core/profile/profileSelectors';
import { LinkService } from '#/core/services/LinkService';
import { all, race, type Saga, put, select, take } from '#/core/store/effects';
import {
  fetchOrUseStored,
  refreshSilently,
  withFailureToast,
  withFailureWarning,
} from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest, repeatChanges } from '#/core/store/lateResponses';
import { fetchPendingEvaluationsSilently } from '#/modules/evaluations';
import { fetchLanguages } from '#/modules/signup';
import { PROFILE_FLAGS } from '../constants';

function* fetchAndStoreProfile(downloadImages: boolean): Saga {
  // Must come before the request, because mayReplace judges the reply against the moment it was
  // asked for. When it says no, neither the profile nor its downloads are dispatched.
  const mayReplace = rememberRequest();
  const reply = yield* api.get<UserProfileReply>('/mobiles/getUserProfile', {
    objectiveTypes: Object.values(RULES_QUERY_PARAMS),
  });
  const profile = formatProfile(reply);
  if (!mayReplace('profile')) return;
  // The 23 arguments go by position, so their order must match storeProfile. Two swapped values of
  // the same type would still compile; timezone and timeZones are easy to confuse.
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

/** Throws, storing nothing, if the request fails. */
export const fetchProfile = (downloadImages = true) =>
  repeatChanges(
    [storeUpdatedUser, storeProfileImage, storeLastBotDateChange],
    fetchAndStoreProfile(downloadImages),
  );

function* refreshAndOpenCertificate({ id, url }: ReturnType<typeof openCertificate>['payload']): Saga {
  // Taken before the first wait. Noted any later, it could miss that the learner had left the
  // screen during the refresh.
  const isScreenOnTop = rememberRoute();
  const target = LinkService.reserveWindow();
  try {
    // A failed refresh only leaves a warning, so the tap can still open the certificate with the
    // URL already known.
    yield* withFailureWarning('The profile could not be refreshed', fetchProfile());
    if (!isScreenOnTop()) return;
    const certificates = yield* select(certificatesSelector);
    // The refreshed URL of the same certificate is preferred. If the list is missing or no longer
    // holds this id, the URL from the action is used.
    target.openUrl(certificates?.find(certificate => certificate.id === id)?.url ?? url);
  } finally {
    // Runs on every way out, including the early return above, so a reserved window is not left
    // behind.
    target.release();
  }
}

/** The certificate's URL holds the access token, which the request renews if it has expired. */
export const openCertificateSaga = ({ payload }: ReturnType<typeof openCertificate>) =>
  withFlag(PROFILE_FLAGS.openingCertificate, refreshAndOpenCertificate(payload));

const fetchAll = () => all([fetchProfile(), fetchPendingEvaluationsSilently()]);

function* loadProfile(): Saga {
  yield* waitForIdle();
  const lastFetchDate = yield* select(lastFetchDateSelector);
  // The second argument tells whether a profile was ever fetched, and so whether there is stored
  // data to fall back on.
  yield* fetchOrUseStored(PROFILE_FLAGS.error, lastFetchDate !== null, fetchAll());
}

function* reloadProfile(): Saga {
  const isRefreshed = yield* withFailureToast('The profile could not be refreshed', fetchAll());
  // After a failure the error flag keeps its value. This put can itself end the race in
  // unlessRefreshed, so steps added after it might not run.
  if (isRefreshed) yield* put(storeFlag(PROFILE_FLAGS.error, false));
}

function* loadCustomFields(): Saga {
  try {
    const id = yield* select(userIdSelector);
    const { customfields } = yield* api.get<{ customfields?: ServerList<ServerCustomField> }>(
      `/customfields/getCustomfieldsForUserAccount/${id}`,
    );
    yield* put(storeCustomFields(formatUserCustomFields(customfields)));
  } catch (error) {
    console.warn('The custom fields could not be fetched', error);
  }
}

/**
 * A user update stored while this request is under way is covered by repeatChanges, as in
 * fetchProfile. Pictures and bot dates are left out because they are not custom fields.
 */
const fetchCustomFields = () => repeatChanges([storeUpdatedUser], loadCustomFields());

function* loadCustomFieldsAndLanguages(): Saga {
  // A failed request for the fields does not stop the languages from being fetched, because
  // loadCustomFields catches its own errors.
  yield* fetchCustomFields();
  yield* put(fetchLanguages());
}

/** Without a flag or a message, because the learner is already typing. */
export const refreshEditedProfileSaga = () =>
  all([withFailureWarning('The profile could not be refreshed', fetchProfile()), fetchCustomFields()]);

/** A silent refresh that succeeds clears the error flag, and so ends a load or pull whose request may be lost. */
const unlessRefreshed = (saga: Saga) => race({ saga, refreshed: take(PROFILE_FLAGS.error) });

/**
 * The race sits inside withFlag, so the loading flag also falls when a silent refresh ends the
 * load.
 */
export const fetchProfileSaga = () => withFlag(PROFILE_FLAGS.loading, unlessRefreshed(loadProfile()));
export const refreshProfileSaga = () => withFlag(PROFILE_FLAGS.refreshing, unlessRefreshed(reloadProfile()));

/** Runs beside a load or a pull, but gives way to a later one. */
export const refreshProfileSilentlySaga = () =>
  race({
    refresh: refreshSilently(PROFILE_FLAGS.error, fetchAll()),
    replacement: take([fetchProfileAction.type, refreshProfile.type]),
  });

/**
 * The flag covers the custom fields, but not the loading of the languages, since put does not wait
 * for what an action sets off.
 */
export const fetchCustomUserInfoSaga = () =>
  withFlag(FLAGS.FETCH_COMPANY_LANGUAGES_LOADING, loadCustomFieldsAndLanguages());
