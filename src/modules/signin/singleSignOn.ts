import { type GrantedTokens, isGranted, type SignInAnswer } from '#/core/api/ApiClient';
import { getFrontUrl } from '#/core/config/addresses';
import { envSettings, getEnvSettings } from '#/core/config/envSettings';
import { AuthSession } from '#/core/session/AuthSession';

/** The web address of the company that the sign-in page has found. */
export const getFrontAddress = () => getFrontUrl(AuthSession.front_url, AuthSession.subdomain ?? '');

/** Where the company's front pages lead to the identity provider. */
export const getSignInAddress = () => `${getFrontAddress()}/SigninSaml/login/mobile`;

const isUnderFrontDomain = (host: string) =>
  [getEnvSettings(envSettings.ENV, 'aws'), getEnvSettings(envSettings.ENV, 'ovh')].some(
    ({ FRONT_DOMAIN }) => FRONT_DOMAIN && (host === FRONT_DOMAIN || host.endsWith(`.${FRONT_DOMAIN}`)),
  );

/** Anybody can write tokens behind their address; only the platform's own pages are believed. */
const isFrontPage = ({ protocol, host }: URL) => {
  const isSafe = protocol === 'https:' || (protocol === 'http:' && envSettings.ENV === 'local');
  return isSafe && (host === new URL(getFrontAddress()).host || isUnderFrontDomain(host));
};

/** The tokens that a front page carries in its address at the end of a sign-in. */
export const readTokens = (address: string): GrantedTokens | undefined => {
  try {
    const url = new URL(address);
    if (!url.hash || !isFrontPage(url)) return undefined;
    const answer: SignInAnswer = JSON.parse(decodeURIComponent(url.hash.slice(1)));
    return isGranted(answer) ? answer : undefined;
  } catch {
    // Any other page may have a fragment of its own.
    return undefined;
  }
};
