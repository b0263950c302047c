import { i18n } from '#/core/i18n/i18n';

import { ForgottenCredentialsForm } from '../components/ForgottenCredentialsForm';
import { requestPasswordReset } from '../credentialReminders';
import { useReminder } from './useReminder';

export function ForgottenPasswordScreen() {
  const reminder = useReminder(async username => {
    await requestPasswordReset(username);
    return { key: 'email_sent_password', isError: false };
  });
  return <ForgottenCredentialsForm introText={i18n.t('forgotten_password_intro')} {...reminder} />;
}
