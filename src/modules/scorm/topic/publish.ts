import { RefusedRequest } from '#/core/api/ApiClient';
import { toUrlEncoded } from '#/core/api/forms';
import { sendRequest } from '#/core/api/http';
import { envSettings } from '#/core/config/envSettings';
import { requireSetting, settings } from '#/core/config/settings';

import { type Credentials, signRequest } from './signRequest';

const TOPIC_REGION = 'eu-west-1';
const RENEWAL_MARGIN = 300_000;

/** Errors that neither a retry nor new credentials would fix. */
const REFUSAL = /<Code>(AuthorizationError|InvalidParameter|NotFound|Validation)/;

/** `Expiration` is in seconds. */
type Grant = Credentials & { Expiration: number };

let identityId: string | undefined;
let grant: Promise<Grant> | undefined;

async function post(url: string, headers: Record<string, string>, body: string) {
  const { status, text } = await sendRequest(url, { method: 'POST', headers, body });
  if (REFUSAL.test(text)) throw new RefusedRequest(text);
  if (status !== 200) throw new Error(`${url} returned status ${status}`);
  return text;
}

async function askPool<Reply>(operation: string, fields: object): Promise<Reply> {
  const headers = {
    'Content-Type': 'application/x-amz-json-1.1',
    'X-Amz-Target': `AWSCognitoIdentityService.${operation}`,
  };
  return JSON.parse(await post(requireSetting(settings, 'identityPoolUrl'), headers, JSON.stringify(fields)));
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
  if (credentials.Expiration * 1000 - RENEWAL_MARGIN > Date.now()) return credentials;
  if (grant === known || !grant) grant = fetchGrant();
  return grant;
}

/** Publishes a message to a notification topic, as a guest of the identity pool. */
export async function publish(topic: string, message: string) {
  const url = requireSetting(settings, 'topicServiceUrl');
  const body = toUrlEncoded({ Action: 'Publish', Version: '2010-03-31', TopicArn: topic, Message: message });
  const contentType = 'application/x-www-form-urlencoded; charset=utf-8';
  try {
    const request = { url, contentType, body, region: TOPIC_REGION, service: 'sns' };
    const reply = await post(url, signRequest(request, await getCredentials()), body);
    // A captive portal responds with 200 too.
    if (!reply.includes('MessageId')) throw new Error('The message was not published');
  } catch (error) {
    identityId = undefined;
    grant = undefined;
    throw error;
  }
}
