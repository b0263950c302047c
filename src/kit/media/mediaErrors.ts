import { i18n } from '#/core/i18n/i18n';

/** Players name the address that failed, and addresses carry access tokens. */
const ADDRESS = /\w+:\/\//;

/** What a viewer says of a file that it cannot show. */
export const getMediaErrorText = (message: string): string =>
  message && !ADDRESS.test(message) ? message : i18n.t('something_went_wrong');
