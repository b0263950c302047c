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

const reportRefusal = (link: string) => (error: unknown) => {
  ToastService.showError(i18n.t('invalid_link'));
  CrashReporter.captureMessage(`Error when opening link ${withoutQuery(link)}: ${describe(error, link)}`);
};

export const LinkService = {
  /** Opens a URL in the browser or in the app that handles it. */
  openUrl(link: string): void {
    links.open(link).catch(reportRefusal(link));
  },

  /** For a URL that is only known after a request. Call it before the request, and `release` in a `finally`. */
  reserveWindow() {
    const { open, release } = links.reserveWindow();
    return { openUrl: (link: string) => void open(link).catch(reportRefusal(link)), release };
  },

  /** Opens a link for the mail, phone or message app. Returns false for any other link. */
  openAppLink(link: string): boolean {
    const isAppLink = /^(?:mailto|tel|sms):/i.test(link);
    if (isAppLink) LinkService.openUrl(link);
    return isAppLink;
  },

  /** Authors write URLs with spaces around them or without a scheme ("//host"). Only browsers accept those. */
  completeUrl: (url: string): string => url.trim().replace(/^\/\//, 'https://'),

  isWebUrl: (link: string | null | undefined): boolean => /^https?:\/\//.test(link ?? ''),
};
