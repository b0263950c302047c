import { messageOf } from '#/core/errors';
import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ToastService } from '#/core/services/ToastService';
import { links } from '#/platform/links';

/** Query strings can contain access tokens. */
const withoutQuery = (link: string) => link.replace(/[?#][^]*/, '');

/** System errors include the full link, raw or percent-encoded. */
const describe = (error: unknown, link: string) =>
  messageOf(error)
    .replaceAll(link, withoutQuery(link))
    .replace(/([a-z][\w+.-]*:[^\s?#]+)[?#]\S*/gi, '$1');

export const LinkService = {
  /** Opens a URL in the browser or in the app that handles it. */
  openUrl(link: string): void {
    links.open(link).catch((error: unknown) => {
      ToastService.showError(i18n.t('invalid_link'));
      CrashReporter.captureMessage(`Error when opening link ${withoutQuery(link)}: ${describe(error, link)}`);
    });
  },

  isWebUrl: (link: string | null | undefined): boolean => /^https?:\/\//.test(link ?? ''),
};
