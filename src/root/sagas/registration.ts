import { ApiClient, RefusedRequest } from '#/core/api/ApiClient';
import { objectToQueryParams, toFormData } from '#/core/api/forms';
import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { formatCustomFieldsToMiddleware } from '#/core/profile/customFields';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { type registerUser, type RegistrationForm, setCurrentScreen } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_SCREENS, FLAGS } from '#/core/session/constants';
import { isConnectedSelector } from '#/core/store/connection';
import { call, type Saga, put, select } from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';
import { customFieldsSelector } from '#/modules/signup';

/** An error with a user-facing message. */
class ShownFailure extends Error {}

type Company = Pick<typeof AuthSession, 'subdomain' | 'server'>;

const askServer = ({ subdomain, server }: Company, method: string, path: string, body?: FormData) =>
  ApiClient.sendWithoutToken(method, path, body, subdomain, server);

const checkUniqueness = async (company: Company, email: unknown, companyId: number) => {
  try {
    await askServer(
      company,
      'GET',
      `/users/isUniqueUser${objectToQueryParams({ username: email, idcompany: companyId })}`,
    );
  } catch (error) {
    if (!(error instanceof RefusedRequest)) throw error;
    throw new ShownFailure(i18n.t('register_form.user_already_exists'));
  }
};

function* toRequest(form: RegistrationForm, companyId: number): Saga<FormData> {
  const { email, password, confirmpassword, firstname, lastname, language, ...customValues } = form;
  return toFormData({
    email,
    username: email,
    idcompany: companyId,
    idcompanytmp: companyId,
    password,
    confirmPassword: confirmpassword,
    firstname,
    lastname,
    idlanguage: language,
    ...formatCustomFieldsToMiddleware(yield* select(customFieldsSelector), customValues),
    sendJson: true,
    idpartner: AuthSession.partnerId || undefined,
  });
}

function* register(company: Company, form: RegistrationForm | undefined): Saga {
  if (!(yield* select(isConnectedSelector))) throw new Error('Not connected');
  const companyId = yield* select(companyIdSelector);
  if (!companyId) throw new Error('No idcompany provided');
  if (!form) throw new Error('No form provided');
  const body = yield* toRequest(form, companyId);
  yield* call(checkUniqueness, company, form.email, companyId);
  const reply = yield* call(askServer, company, 'POST', '/users', body);
  if (!reply) throw new Error('Unknown');
}

function* signUp(form: RegistrationForm | undefined): Saga {
  // The learner can go back and choose another company while the requests run.
  const { subdomain, server } = AuthSession;
  const isFormShown = rememberRoute();
  try {
    yield* register({ subdomain, server }, form);
    if (isFormShown()) {
      NavigationService.goBack();
      yield* put(setCurrentScreen(AUTH_SCREENS.CONFIRM_EMAIL_STATE));
    } else {
      ToastService.showSuccess(i18n.t('register_form.sign_up_message'));
    }
    Analytics.logEvent('SignUp', { status: 'success' });
  } catch (error) {
    ToastService.showError(error instanceof ShownFailure ? error.message : i18n.t('something_went_wrong'));
    const reason = error instanceof Error ? error.message : undefined;
    Analytics.logEvent('SignUp', { status: 'error', error: reason, subdomain, server });
  }
}

export const registerUserSaga = ({ payload }: ReturnType<typeof registerUser>) =>
  withFlag(FLAGS.REGISTER_USER_LOADING, signUp(payload.form));
