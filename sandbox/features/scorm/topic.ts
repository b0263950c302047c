import { randomUUID } from 'node:crypto';
import { Sha256 } from '@aws-crypto/sha256-js';
import { SignatureV4 } from '@smithy/signature-v4';
import { HOUR, MINUTE } from '../../dates';
import { anyone } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { Reply } from '../../http/reply';
import { type Call, route } from '../../http/router';
import { featureState, type State } from '../../state';
import { scormRecordOf, setTotalTime, toSeconds, type Values, visitsOf } from './model';

const REGION = 'eu-west-1';
export const TOPIC = `arn:aws:sns:${REGION}:000000000000:scorm-data`;

/** The topic responds before its consumer has the message. */
const CONSUMER_DELAY = 500;

/** How far a signature's time may be off. */
const SIGNATURE_TOLERANCE = 15 * MINUTE;

const pool = featureState(() => ({
  identities: new Set<unknown>(),
  credentials: new Map<
    string,
    { accessKeyId: string; secretAccessKey: string; sessionToken: string; expiration: Date }
  >(),
}));

const answerIdentityCall = ({ state, settings, headers, rawBody }: Call) => {
  if (headers['content-type'] !== 'application/x-amz-json-1.1') throw malformed('Wrong Content-Type');
  const { IdentityPoolId, IdentityId }: Record<string, unknown> = JSON.parse(rawBody.toString());
  const { identities, credentials } = pool(state);
  if (headers['x-amz-target'] === 'AWSCognitoIdentityService.GetId') {
    if (IdentityPoolId !== settings.identityPoolId) throw malformed('There is no such identity pool');
    const id = `${REGION}:${randomUUID()}`;
    identities.add(id);
    return { IdentityId: id };
  }
  if (headers['x-amz-target'] !== 'AWSCognitoIdentityService.GetCredentialsForIdentity') {
    throw malformed('Unknown X-Amz-Target');
  }
  if (!identities.has(IdentityId)) throw malformed('There is no such identity');
  const [AccessKeyId, SecretKey, SessionToken] = [randomUUID(), randomUUID(), randomUUID()];
  const expiration = new Date(Date.now() + HOUR);
  credentials.set(AccessKeyId, {
    accessKeyId: AccessKeyId,
    secretAccessKey: SecretKey,
    sessionToken: SessionToken,
    expiration,
  });
  return {
    IdentityId,
    Credentials: { AccessKeyId, SecretKey, SessionToken, Expiration: expiration.getTime() / 1000 },
  };
};

/** Signs the request again, with the official signer. */
const checkSignature = async ({ state, headers, method, path, rawBody }: Call) => {
  const [, keyId = '', names = ''] =
    /Credential=([^/]+).*SignedHeaders=([^,]+)/.exec(headers.authorization ?? '') ?? [];
  const credentials = pool(state).credentials.get(keyId);
  if (!credentials || credentials.sessionToken !== headers['x-amz-security-token']) {
    throw malformed('The credentials are not those of the identity pool', 403);
  }
  const signingDate = new Date(
    String(headers['x-amz-date']).replace(/(\d{4})(\d\d)(\d\dT\d\d)(\d\d)/, '$1-$2-$3:$4:'),
  );
  const now = Date.now();
  if (credentials.expiration.getTime() < now) {
    throw new Refusal('The credentials have expired', { status: 403 });
  }
  if (!(Math.abs(signingDate.getTime() - now) <= SIGNATURE_TOLERANCE)) {
    throw new Refusal('The signature is too old, or not valid yet', { status: 403 });
  }
  const signer = new SignatureV4({
    credentials,
    region: REGION,
    service: 'sns',
    sha256: Sha256,
    applyChecksum: false,
  });
  const signedHeaders = Object.fromEntries(
    ['host', ...names.split(';')].map(name => [name, String(headers[name])]),
  );
  const expected = await signer.sign(
    { method, protocol: 'http:', hostname: '', path, headers: signedHeaders, body: rawBody.toString() },
    { signingDate },
  );
  if (expected.headers.authorization !== headers.authorization)
    throw malformed('The signature does not match', 403);
};

/** The topic's consumer stores what the online page reported. */
const consume = (state: State, message: string) => {
  const report: { visit: string; sequence: number; values: Values } = JSON.parse(message);
  const visit = visitsOf(state).get(report.visit);
  if (!visit || report.sequence <= visit.sequence) return;
  visit.sequence = report.sequence;
  const { values } = scormRecordOf(state, visit.learner, visit.stepId);
  const { 'cmi.session_time': time2004, 'cmi.core.session_time': time12, ...others } = report.values;
  Object.assign(values, others);
  const time = time2004 ?? time12;
  if (time) setTotalTime(values, time === time2004, visit.earlierSeconds + toSeconds(time));
};

export const topicEndpoints = [
  route('POST', '/identity', anyone, answerIdentityCall),
  route('POST', '/topics', anyone, async call => {
    await checkSignature(call);
    oneOf(call.body.fields, 'Action', ['Publish']);
    oneOf(call.body.fields, 'TopicArn', [TOPIC]);
    const message = text(call.body.fields, 'Message');
    setTimeout(() => consume(call.state, message), CONSUMER_DELAY);
    const result = `<PublishResult><MessageId>${randomUUID()}</MessageId></PublishResult>`;
    return new Reply(`<PublishResponse>${result}</PublishResponse>`, 'text/xml');
  }),
];
