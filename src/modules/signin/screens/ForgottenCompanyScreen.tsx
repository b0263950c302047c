import { i18n } from '#/core/i18n/i18n';

import { ForgottenCredentialsForm } from '../components/ForgottenCredentialsForm';
import { sendCompanyReminder } from '../credentialReminders';
import { useReminder } from './useReminder';

export function ForgottenCompanyScreen() {
  const reminder = useReminder(async username =>
    (await sendCompanyReminder(username))
      ? { key: 'email_sent', isError: false }
      : { key: 'company_not_found', isError: true },
  );
  return <ForgottenCredentialsForm introText={i18n.t('forgotten_company_intro')} {...reminder} />;
}
