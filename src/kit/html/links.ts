import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { ToastService } from '#/core/services/ToastService';

const SCRIPT_ADDRESS = /^(?:java|vb)script:/i;
const REFUSED_ADDRESS = /^(?:javascript|vbscript|data|file):/i;

/** Browsers ignore these characters in a URL, so they could disguise its scheme. */
const withoutBlanks = (address: string) => address.replace(/[\u0000-\u0020]/g, '');

export const isScriptAddress = (address: string) => SCRIPT_ADDRESS.test(withoutBlanks(address));

/** Links that would run a script or open a local file. */
export const isRefusedLink = (address: string) => REFUSED_ADDRESS.test(withoutBlanks(address));

export function openLink(address: string) {
  if (isRefusedLink(address)) ToastService.showError(i18n.t('invalid_link'));
  else LinkService.openUrl(address);
}
