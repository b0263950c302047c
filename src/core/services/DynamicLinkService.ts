import { getSetting } from '#/core/config/buildSettings';
import { CrashReporter } from '#/core/services/CrashReporter';
import { loginByToken } from '#/core/session/authActions';
import { accessTokenSelector } from '#/core/session/authenticationSelectors';
import { getStore } from '#/core/store/store';
import { device } from '#/platform/device';
import { links } from '#/platform/links';

type Query = Partial<Record<string, string>>;
type ParsedLink = { pathname: string; query: Query };

const isActive = !getSetting('restrictedVersion');

const parseLink = (link: string | null | undefined): ParsedLink | undefined => {
  if (!link) return undefined;
  try {
    const { pathname, searchParams } = new URL(link);
    return { pathname, query: Object.fromEntries(searchParams) };
  } catch {
    return undefined;
  }
};

/** The app is opened by a URL that wraps the deep link. Android also passes bare deep links. */
const findDeepLink = (url: string | null) => {
  const parsed = parseLink(url);
  if (parsed?.query.link) return parseLink(parsed.query.link);
  return device.system === 'android' ? parsed : undefined;
};

const handleLinkForLogin = ({ token }: Query) => {
  const store = getStore();
  if (!token || !store) return;
  if (accessTokenSelector(store.getState())) {
    CrashReporter.captureMessage(
      'Dynamic Link | (handleLinkForLogin) User click on link to login, however the user is already logged in',
    );
    return;
  }
  store.dispatch(loginByToken(token));
};

/** A Map, because any web page can open a link whose path is a member of `Object.prototype`. */
const handlers = new Map([['/mobileauth', handleLinkForLogin]]);

const onLinkReceived = (link: ParsedLink) => {
  const handler = handlers.get(link.pathname);
  if (handler) {
    handler(link.query);
    return;
  }
  const { token, ...query } = link.query;
  CrashReporter.captureMessage(
    `Dynamic Link | (onLinkReceived) callHandler does not exist. >> ${JSON.stringify({ ...link, query })} <<`,
  );
};

let unsubscribe: (() => void) | undefined;

/** Handles sign-in links, at launch and while the app is running. */
export const DynamicLinkService = {
  async getInitialLink(): Promise<ParsedLink | undefined> {
    return isActive ? findDeepLink(await links.initialUrl()) : undefined;
  },

  addDynamicLinkListener() {
    unsubscribe = links.subscribe(url => {
      const link = findDeepLink(url);
      if (link) onLinkReceived(link);
    });
  },

  removeDynamicLinkListener() {
    unsubscribe?.();
    unsubscribe = undefined;
  },

  onLinkReceived,
  handleLinkForLogin,
};
