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

/** Not "rules.pdf" or "docs/rules.pdf", which are files. */
const URL_WITHOUT_SCHEME = /^(?:www\.|[^\s/:?#@]+\.[a-z]{2,}\/)/i;

const PLAIN_HTTP_HOST = /^http:\/\/([^/?#:]+)(?:[/?#]|$)/i;
const LOCAL_HOST = /^(?:[^.]+|[\d.]+|.+\.local)$/i;

const PAGE_URL = /^(?:https?|about|blob|data|file|javascript):/i;
const APP_LINK = /^(?:mailto|tel|sms):/i;

const reportRefusal = (link: string) => (error: unknown) => {
  ToastService.showError(i18n.t('invalid_link'));
  CrashReporter.captureMessage(`Error when opening link ${withoutQuery(link)}: ${describe(error, link)}`);
};

export const LinkService = {
  /** Opens a URL in the browser or in the app that handles it. */
  openUrl(link: string): void {
    const url = LinkService.completeUrl(link);
    links.open(url).catch(reportRefusal(url));
  },

  /** For a URL that is only known after a request. Call it before the request, and `release` in a `finally`. */
  reserveWindow() {
    const { open, release } = links.reserveWindow();
    return { openUrl: (link: string) => void open(link).catch(reportRefusal(link)), release };
  },

  /** A link to another app would replace the page, and the learner's work in it, with an error. */
  mayLoadInPage: (url: string): boolean => PAGE_URL.test(url),

  /** A page can follow links without a tap, so it may only open web pages, mails, calls and messages. */
  openFromPage(url: string): void {
    if (LinkService.isWebUrl(url) || APP_LINK.test(url)) LinkService.openUrl(url);
  },

  /** Authors write URLs with spaces around them or without a scheme. Only browsers accept those. */
  completeUrl(url: string): string {
    const trimmed = url.trim();
    if (trimmed.startsWith('//')) return `https:${trimmed}`;
    return URL_WITHOUT_SCHEME.test(trimmed) ? `https://${trimmed}` : trimmed;
  },

  /** Switches to HTTPS, because release builds block plain HTTP. Only iOS allows it, for hosts in the local network. */
  secureUrl(url: string): string {
    const host = PLAIN_HTTP_HOST.exec(url)?.[1];
    return host && !LOCAL_HOST.test(host) ? url.replace(/^http/i, 'https') : url;
  },

  isWebUrl: (link: string | null | undefined): boolean => /^https?:\/\//.test(link ?? ''),
};
