import { RefusedRequest } from '#/core/api/ApiClient';
import { toUrlEncoded } from '#/core/api/forms';
import { type HttpReply, sendRequest } from '#/core/api/http';
import { envSettings } from '#/core/config/envSettings';
import { requireSetting, settings } from '#/core/config/settings';

import { type Credentials, signRequest } from './signRequest';

const TOPIC_REGION = 'eu-west-1';
const RENEWAL_MARGIN = 300_000;
const CLOCK_TOLERANCE = 60_000;
const FORBIDDEN = 403;

/** Errors that neither a retry nor new credentials would fix. */
const REFUSAL = /<Code>(AuthorizationError|InvalidParameter|NotFound|Validation)/;

/** `Expiration` is in seconds. */
type Grant = Credentials & { Expiration: number };

let identityId: string | undefined;
let grant: Promise<Grant> | undefined;

/** How far the device's clock is behind the service's, in milliseconds. */
let clockError = 0;
const getTime = () => Date.now() + clockError;

/** Returns whether a request signed at `signingTime` was refused because the device's clock is wrong. */
function correctClock({ status, date }: HttpReply, signingTime: number) {
  const serverTime = status === FORBIDDEN && date ? Date.parse(date) : NaN;
  if (!(Math.abs(serverTime - signingTime) > CLOCK_TOLERANCE)) return false;
  clockError = serverTime - Date.now();
  return true;
}

const post = (url: string, headers: Record<string, string>, body: string) =>
  sendRequest(url, { method: 'POST', headers, body });

function readText(url: string, { status, text }: HttpReply) {
  if (REFUSAL.test(text)) throw new RefusedRequest(text);
  if (status !== 200) throw new Error(`${url} returned status ${status}`);
  return text;
}

async function askPool<Reply>(operation: string, fields: object): Promise<Reply> {
  const headers = {
    'Content-Type': 'application/x-amz-json-1.1',
    'X-Amz-Target': `AWSCognitoIdentityService.${operation}`,
  };
  const url = requireSetting(settings, 'identityPoolUrl');
  return JSON.parse(readText(url, await post(url, headers, JSON.stringify(fields))));
}

async function fetchGrant() {
  const IdentityPoolId = `${envSettings.COGNITO_REGION}:${envSettings.COGNITO_POOL_ID}`;
  identityId ??= (await askPool<{ IdentityId: string }>('GetId', { IdentityPoolId })).IdentityId;
  const reply = await askPool<{ Credentials: Grant }>('GetCredentialsForIdentity', {
    IdentityId: identityId,
  });
  return reply.Credentials;
}

/** Publishes that overlap share one request for credentials. */
async function getCredentials() {
  const known = (grant ??= fetchGrant());
  const credentials = await known;
  if (credentials.Expiration * 1000 - RENEWAL_MARGIN > getTime()) return credentials;
  if (grant === known || !grant) grant = fetchGrant();
  return grant;
}

async function postSigned(url: string, body: string, isRepeated = false): Promise<HttpReply> {
  // Browsers write the charset in upper case, and the header is signed.
  const contentType = 'application/x-www-form-urlencoded; charset=UTF-8';
  const request = { url, contentType, body, region: TOPIC_REGION, service: 'sns' };
  const credentials = await getCredentials();
  const signingTime = getTime();
  const reply = await post(url, signRequest(request, credentials, signingTime), body);
  return correctClock(reply, signingTime) && !isRepeated ? postSigned(url, body, true) : reply;
}

/** Publishes a message to a notification topic, as a guest of the identity pool. */
export async function publish(topic: string, message: string) {
  const url = requireSetting(settings, 'topicServiceUrl');
  const body = toUrlEncoded({ Action: 'Publish', Version: '2010-03-31', TopicArn: topic, Message: message });
  try {
    const text = readText(url, await postSigned(url, body));
    // A captive portal responds with 200 too.
    if (!text.includes('MessageId')) throw new Error('The message was not published');
  } catch (error) {
    identityId = undefined;
    grant = undefined;
    throw error;
  }
}
