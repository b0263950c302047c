import { type GrantedTokens, isGranted, type SignInAnswer } from '#/core/api/ApiClient';
import { getFrontUrl } from '#/core/config/baseUrls';
import { envSettings, getEnvSettings } from '#/core/config/envSettings';
import { AuthSession } from '#/core/session/AuthSession';

/** The web app URL of the company selected on the sign-in page. */
export const getCompanyFrontUrl = () => getFrontUrl(AuthSession.front_url, AuthSession.subdomain ?? '');

/** The web app page that redirects to the identity provider. */
export const getSignInUrl = () => `${getCompanyFrontUrl()}/SigninSaml/login/mobile`;

const isUnderFrontDomain = (host: string) =>
  [getEnvSettings(envSettings.ENV, 'aws'), getEnvSettings(envSettings.ENV, 'ovh')].some(
    ({ FRONT_DOMAIN }) => FRONT_DOMAIN && (host === FRONT_DOMAIN || host.endsWith(`.${FRONT_DOMAIN}`)),
  );

/** Any page could put tokens in its URL, so only the company's web app is trusted. */
const isFrontPage = ({ protocol, host }: URL) => {
  const isSafe = protocol === 'https:' || (protocol === 'http:' && envSettings.ENV === 'local');
  return isSafe && (host === new URL(getCompanyFrontUrl()).host || isUnderFrontDomain(host));
};

/** Reads the tokens from the URL at the end of single sign-on. */
export const readTokens = (address: string): GrantedTokens | undefined => {
  try {
    const url = new URL(address);
    if (!url.hash || !isFrontPage(url)) return undefined;
    const answer: SignInAnswer = JSON.parse(decodeURIComponent(url.hash.slice(1)));
    return isGranted(answer) ? answer : undefined;
  } catch {
    // Other pages may use fragments too.
    return undefined;
  }
};
