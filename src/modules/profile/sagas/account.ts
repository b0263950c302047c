/*
 * Sends changes to the learner's account to the server and stores what the replies bring back. The
 * jobs that block something on screen run inside withFlag, while the two date updates run without
 * a flag. Failures end in a toast or in a console warning, depending on the job. The password
 * change also talks to its dialog through EventBus, so the dialog learns from events and not from
 * the store whether to close.
 */
import { api } from '#/core/api/api';
import { RefusedRequest } from '#/core/api/ApiClient';
import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { i18n } from '#/core/i18n/i18n';
import { getFlag } from '#/core/profile/constants';
import { formatCustomFieldsToMiddleware } from '#/core/profile/customFields';
import {
  FLAGS,
  storeLastBotDateChange,
  storeUpdatedUser,
  type updatePassword,
  type updateUser,
} from '#/core/profile/profileActions';
import { customUserInfoFieldSelector } from '#/core/profile/profileSelectors';
import type { PasswordUpdateForm, ProfileUpdateForm, UserDetails } from '#/core/profile/profileTypes';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { EventBus } from '#/core/services/EventBus';
import { ToastService } from '#/core/services/ToastService';
import { logOut } from '#/core/session/authActions';
import { findPolicyError } from '#/core/session/passwordPolicy';
import { delay, type Saga, put, select } from '#/core/store/effects';
import { reportFailure, withFailureToast } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { metrics } from '#/kit/theme/metrics';
import { PROFILE_FLAGS } from '../constants';

const DIALOG_PAUSE = 400;

function* saveUser(form: ProfileUpdateForm): Saga {
  // Whatever is not one of the six named fields counts as a custom value. A new built-in field
  // must be named here too, or it would be treated as a custom one.
  const { email, firstname, lastname, timezone, phonenumber, description, ...customValues } = form;
  const customFields = yield* select(customUserInfoFieldSelector);
  const fields = {
    email,
    firstname,
    lastname,
    timezone,
    phonenumber,
    description,
    ...formatCustomFieldsToMiddleware(customFields, customValues),
  };
  try {
    const user = yield* api.put<UserDetails | null>('/users/current', fields);
    Analytics.logEvent('UpdateProfile');
    // A null reply, or one without a first name, would overwrite the stored user with undefined
    // values. Throwing leads to the catch below, so the stored user stays as it was. An empty
    // first name passes.
    if (user?.firstname === undefined) throw new Error('The response has no user');
    // Custom values come from the form, the built-in ones from the reply. The display name skips
    // empty parts: "Maja" with an empty last name gives "Maja", without a trailing space.
    yield* put(
      storeUpdatedUser({
        ...customValues,
        email: user.email,
        firstname: user.firstname,
        lastname: user.lastname,
        timezone: user.timezone,
        phonenumber: user.phonenumber,
        description: user.description,
        displayName: [user.firstname, user.lastname].filter(Boolean).join(' '),
      }),
    );
  } catch (error) {
    reportFailure('The user could not be updated', error);
  }
}

export const updateUserSaga = ({ payload }: ReturnType<typeof updateUser>) =>
  withFlag(FLAGS.UPDATE_USER_LOADING, saveUser(payload.form));

function* replacePassword({ password, existingpassword, confirmpassword }: PasswordUpdateForm): Saga {
  try {
    yield* api.put('/users/modifyPassword', {
      password,
      'current-password': existingpassword,
      password_again: confirmpassword,
    });
  } catch (error) {
    // Without a response, we can't tell whether the current password was wrong.
    if (!(error instanceof RefusedRequest)) throw error;
    // The dialog stays open after a refusal, because this branch returns before the event that
    // hides it.
    EventBus.emit(EventBus.EVENTS.INCORRECT_PASSWORD);
    ToastService.showError(i18n.t('password_error_messages.incorrect_password'));
    return;
  }
  // Reached only when the request succeeded, since the catch block either returns or throws.
  yield* delay(DIALOG_PAUSE);
  EventBus.emit(EventBus.EVENTS.HIDE_CHANGE_PASSWORD_DIALOG);
}

function* savePassword(form: PasswordUpdateForm): Saga {
  ToastService.hide();
  try {
    // A password that breaks the policy is never sent to modifyPassword. The check sits inside the
    // try block, so an error thrown by it is reported like a failed request.
    const policyError = yield* findPolicyError(form.password);
    if (policyError) ToastService.showError(policyError);
    else yield* replacePassword(form);
  } catch (error) {
    reportFailure('The password could not be changed', error);
  }
}

export const updatePasswordSaga = ({ payload }: ReturnType<typeof updatePassword>) =>
  withFlag(FLAGS.UPDATE_PASSWORD_LOADING, savePassword(payload.form));

function* askForDeletion(): Saga {
  try {
    // The success message and the log out both depend on a truthy reply; with any other the
    // session goes on.
    if (!(yield* api.put('/mobiles/requestAccountDeletion'))) return;
    ToastService.showSuccess(i18n.t('settings_request_account_deletion_success'));
    // Logging out waits for the length of a navigation transition, after the message has been
    // shown.
    yield* delay(metrics.NAVIGATION_TRANSITION_DURATION);
    yield* put(logOut());
  } catch (error) {
    reportFailure('The deletion of the account could not be requested', error);
    CrashReporter.captureMessage('Failed to request the deletion of the account');
  }
}

export const requestAccountDeletionSaga = () =>
  withFlag(getFlag('LOADING_REQUEST_ACCOUNT_DELETION'), askForDeletion());

export const refreshTermsSaga = () =>
  withFlag(
    PROFILE_FLAGS.refreshingTerms,
    withFailureToast('The terms could not be refreshed', fetchCompanyInfos()),
  );

/**
 * Nothing is stored here, and a failure leaves only a console warning.
 */
export function* updateLastLoginDateSaga(): Saga {
  try {
    yield* api.put('/mobiles/updateLastLoginDate');
  } catch (error) {
    console.warn('Failed to update the last login date', error);
  }
}

export function* updateLastBotDateChangeSaga(): Saga {
  try {
    const reply = yield* api.put<{ date?: string } | null>(
      '/mobiles/updateLastBotProactiveMessageActionDate',
    );
    // A null reply, or one with no date or an empty one, leaves the stored date alone.
    if (reply?.date) yield* put(storeLastBotDateChange(reply.date));
  } catch (error) {
    console.warn("Failed to update the date of the coach's last message", error);
  }
}
