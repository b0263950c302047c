import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

export type Credentials = { AccessKeyId: string; SecretKey: string; SessionToken: string };

type Request = { url: string; contentType: string; body: string; region: string; service: string };

const ALGORITHM = 'AWS4-HMAC-SHA256';

const hashOf = (text: string) => bytesToHex(sha256(utf8ToBytes(text)));
const sign = (key: Uint8Array, text: string): Uint8Array => hmac(sha256, key, utf8ToBytes(text));

/** The headers of a POST without a query, signed with Signature Version 4 at the given time. */
export function signRequest(
  { url, contentType, body, region, service }: Request,
  credentials: Credentials,
  signingTime: number,
) {
  const { host, pathname } = new URL(url);
  const time = new Date(signingTime).toISOString().replace(/[-:]|\.\d+/g, '');
  const scope = [time.slice(0, 8), region, service, 'aws4_request'];
  const headers = {
    'content-type': contentType,
    'x-amz-date': time,
    'x-amz-security-token': credentials.SessionToken,
  };

  const signed = Object.entries({ ...headers, host }).sort(([first], [second]) => (first < second ? -1 : 1));
  const names = signed.map(([name]) => name).join(';');
  const lines = signed.map(([name, value]) => `${name}:${value}`);
  const canonical = ['POST', pathname, '', ...lines, '', names, hashOf(body)].join('\n');
  const key = scope.reduce<Uint8Array>(sign, utf8ToBytes(`AWS4${credentials.SecretKey}`));
  const signature = bytesToHex(sign(key, [ALGORITHM, time, scope.join('/'), hashOf(canonical)].join('\n')));

  const credential = [credentials.AccessKeyId, ...scope].join('/');
  return {
    ...headers,
    authorization: `${ALGORITHM} Credential=${credential}, SignedHeaders=${names}, Signature=${signature}`,
  };
}
