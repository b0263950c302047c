import { i18n } from '#/core/i18n/i18n';

/** Player errors include the URL, which may contain an access token. */
const ADDRESS = /\w+:\/\//;

/** The error text for a file that can't be displayed. */
export const getMediaErrorText = (message: string): string =>
  message && !ADDRESS.test(message) ? message : i18n.t('something_went_wrong');
