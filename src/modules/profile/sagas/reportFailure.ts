import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';

/** `message` is for the log; the learner only hears that something went wrong. */
export const reportFailure = (message: string, error?: unknown) => {
  console.warn(message, error);
  ToastService.showError(i18n.t('something_went_wrong'));
};
