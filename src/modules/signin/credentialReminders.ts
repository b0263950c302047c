import { ApiClient, RefusedRequest, ServerFailure } from '#/core/api/ApiClient';
import { objectToQueryParams, toFormData } from '#/core/api/forms';
import type { ServerList } from '#/core/api/values';
import { appCustomization } from '#/core/config/appCustomization';
import type { Server } from '#/core/config/settings';
import { AuthSession } from '#/core/session/AuthSession';

const sendReminderFrom = async (username: string, server: Server) => {
  const companies = await ApiClient.sendWithoutToken<string | ServerList<unknown>>(
    'GET',
    `/users/sendSubDomainRemindMail${objectToQueryParams({ username })}`,
    null,
    null,
    server,
  );
  return Object.keys(companies || {}).length > 0;
};

/** Emails the learner their company's URL. Returns false if no server knows the login. */
export const sendCompanyReminder = async (username: string): Promise<boolean> => {
  const { server } = appCustomization.app;
  if (await sendReminderFrom(username, server)) return true;
  return sendReminderFrom(username, server === 'aws' ? 'ovh' : 'aws');
};

/** The server responded, even if with an error or an invalid body. */
const isAnswer = (error: unknown) =>
  [RefusedRequest, ServerFailure, SyntaxError].some(type => error instanceof type);

/** Throws only on network failure, so it doesn't reveal whether the login exists. */
export const requestPasswordReset = async (username: string): Promise<void> => {
  const { subdomain, server } = AuthSession;
  const form = toFormData({ username_password_recovery: username });
  try {
    await ApiClient.sendWithoutToken('POST', '/users/ResetPassword/postUsername', form, subdomain, server);
  } catch (error) {
    if (!isAnswer(error)) throw error;
  }
};
