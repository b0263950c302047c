/*
 * Provides the access checks that routes are given. Each takes the call, throws a refusal or
 * returns the fields it adds, such as learner and company. The stricter ones also check the kind
 * of the body and resolve the X-Subdomain header to a company.
 */
import { learnerByAccessToken } from '../sessions';
import { malformed, tokenRefused } from './refusal';
import type { Call } from './router';

/** No authentication, for files and pages. */
export const anyone = () => ({});

/**
 * Methods without an entry, such as GET, may not have a body.
 */
const BODY_KINDS = new Map([
  ['POST', 'multipart'],
  ['PUT', 'url-encoded'],
]);

const checkBody = ({ method, headers, body }: Call) => {
  // A missing body passes for every method, which lets a POST without one through, such as the
  // session time ping.
  if (body.kind === 'none' || body.kind === BODY_KINDS.get(method)) return;
  const expected = BODY_KINDS.get(method) ?? 'absent';
  throw malformed(`The body of a ${method} must be ${expected}, not "${headers['content-type'] ?? ''}"`, 415);
};

const tenantOf = ({ headers, companies }: Call) => {
  const name = headers['x-subdomain'];
  if (typeof name !== 'string') throw malformed('The X-Subdomain header is missing');
  const company = companies.find(({ subdomain }) => subdomain === name);
  // An empty header is allowed here and gives no company, so each caller decides whether it can go
  // on without one. An unknown name is refused for all of them.
  if (name !== '' && !company) throw malformed(`X-Subdomain names no company of this server: "${name}"`);
  return company;
};

/** Requires the app's credentials, but no company. */
export const application = (call: Call) => {
  const { appName, appKey } = call.settings;
  const credentials = Buffer.from(`${appName}:${appKey}`).toString('base64');
  if (call.headers.authorization !== `Basic ${credentials}`) {
    throw malformed('The application credentials are missing or wrong', 401);
  }
  checkBody(call);
  return { company: tenantOf(call) };
};

/** Requires the app's credentials and a company. */
export const applicationOfCompany = (call: Call) => {
  // Reuses the checks of application, then rules out the one case that it lets through.
  const { company } = application(call);
  if (!company) throw malformed('X-Subdomain is empty');
  return { company };
};

/** Requires a learner's access token and that learner's company. */
export const signedIn = (call: Call) => {
  const [, accessToken = ''] = /^Bearer (.+)$/.exec(call.headers.authorization ?? '') ?? [];
  const learner = learnerByAccessToken(call.state, accessToken);
  // Comes before the checks of company and body, so a rejected token is reported as such even if
  // those are wrong too.
  if (!learner) throw tokenRefused('The access token is missing, expired or revoked');
  const company = tenantOf(call);
  // Without a company the left side is undefined, so an empty X-Subdomain does not match a
  // learner's company either.
  if (company?.subdomain !== learner.company) {
    throw malformed(
      `The learner belongs to "${learner.company}", X-Subdomain says "${company?.subdomain ?? ''}"`,
    );
  }
  checkBody(call);
  return { learner, company };
};
