import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { NextScreen } from '#/core/navigation/routes';
import { ToastService } from '#/core/services/ToastService';
import type { acceptTermsOfUse, changePassword } from '#/core/session/authActions';
import { isUserAuthenticatedSelector } from '#/core/session/authenticationSelectors';
import { rememberSession } from '#/core/session/AuthSession';
import { FLAGS } from '#/core/session/constants';
import { findPolicyError } from '#/core/session/passwordPolicy';
import { cancel, delay, fork, type Saga, select } from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';
import { showEntryRoute } from '#/root/navigation/entryRoute';
import { untilSessionIsSetUp } from '#/root/sagas/login';
import { isServerSilentSelector } from '#/root/sagas/resumeSession';

const CHECKS_TIME_LIMIT = 10_000;

type ChecksReply = {
  password?: { shouldChangePassword?: boolean; passwordExpired?: boolean | 0 | 1 };
  shouldAcceptTerms?: boolean;
};

const requestChecks = () => api.get<ChecksReply | null>('/mobiles/runChecksOnLoginOrReconnection');

function* getScreensOnLoginOrDispatch(): Saga<NextScreen[]> {
  const checks = yield* requestChecks();
  const nextScreens: NextScreen[] = [];
  if (checks?.password?.shouldChangePassword) {
    const passwordExpired = Boolean(checks.password.passwordExpired);
    nextScreens.push({ name: 'PasswordChange', params: { passwordExpired } });
  }
  if (checks?.shouldAcceptTerms) nextScreens.push({ name: 'TermsOfUse', params: {} });
  return nextScreens;
}

/** Each screen receives the rest of the list and passes it back when it is done. */
const redirectToNextScreen = (nextScreens: NextScreen[] = []) => {
  const [next, ...others] = nextScreens;
  if (next) NavigationService.navigate(next.name, { ...next.params, nextScreens: others }, true);
  else showEntryRoute();
};

/**
 * A server that never responds would hold the loader for a minute. One that start-up has already waited for isn't
 * waited for again. A late response still opens its screens.
 */
function* enterAfterTimeLimit(isSameSession: () => boolean): Saga {
  yield* delay((yield* select(isServerSilentSelector)) ? 0 : CHECKS_TIME_LIMIT);
  yield* untilSessionIsSetUp();
  if (isSameSession()) showEntryRoute();
}

function* runChecks(): Saga {
  const isSameSession = rememberSession();
  const timeLimit = yield* fork(enterAfterTimeLimit, isSameSession);
  let nextScreens: NextScreen[] = [];
  try {
    nextScreens = yield* getScreensOnLoginOrDispatch();
  } catch {
    // A failed request must not lock the learner out, for example offline.
  }
  yield* cancel(timeLimit);
  // A screen keeps the language that it first rendered in.
  yield* untilSessionIsSetUp();
  if (isSameSession()) redirectToNextScreen(nextScreens);
  else if (yield* select(isUserAuthenticatedSelector)) yield* runChecks();
}

export const runChecksOnLoginSaga = () => withFlag('CHECK_NEXT_SCREENS_LOADING', runChecks());

type PasswordChange = ReturnType<typeof changePassword>;

const isSamePassword = (error: unknown) => error instanceof Error && error.message === 'Same paswword';

/** An earlier request may have set this password, although its response was lost. */
function* isAlreadyChanged(): Saga<boolean> {
  try {
    const checks = yield* requestChecks();
    // A blank response says nothing.
    return checks !== null && !checks.password?.shouldChangePassword;
  } catch {
    return false;
  }
}

/** Only a refusal has a reason. A change whose response was lost may have succeeded. */
function* findRefusalReason(error: unknown, password: string): Saga<string | undefined> {
  if (isSamePassword(error)) return i18n.t('password_error_messages.same_password');
  if (!isVerdict(error)) return undefined;
  try {
    return yield* findPolicyError(password);
  } catch {
    return undefined;
  }
}

function* sendPassword({ password, passwordExpired, nextScreens }: PasswordChange['payload']): Saga {
  ToastService.hide();
  try {
    yield* api.put('/users/ChoosePassword/putNewPassword', { passwordexpired: passwordExpired, password });
    redirectToNextScreen(nextScreens);
  } catch (error) {
    if (isSamePassword(error) && (yield* isAlreadyChanged())) return redirectToNextScreen(nextScreens);
    const reason = yield* findRefusalReason(error, password);
    ToastService.showError(reason ?? i18n.t('something_went_wrong'));
  }
}

export const changePasswordSaga = ({ payload }: PasswordChange) =>
  withFlag(FLAGS.CHANGE_PASSWORD_LOADING, sendPassword(payload));

function* sendAcceptance(nextScreens: NextScreen[] | undefined): Saga {
  try {
    yield* api.post('/settings/TOS/acceptRefuseCurrentUser/accept');
    redirectToNextScreen(nextScreens);
  } catch {
    ToastService.showError(i18n.t('something_went_wrong'));
  }
}

export const acceptTermsOfUseSaga = ({ payload }: ReturnType<typeof acceptTermsOfUse>) =>
  withFlag(FLAGS.ACCEPT_TERMS_OF_USE_LOADING, sendAcceptance(payload.nextScreens));
