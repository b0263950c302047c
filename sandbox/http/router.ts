import type { IncomingHttpHeaders } from 'node:http';
import type { Company } from '../data/companies';
import type { Platform } from '../platform';
import type { Body } from './body';
import type { Fields } from './fields';
import { malformed } from './refusal';

export interface Call extends Platform {
  /** The companies hosted on the server that received the request. */
  companies: Company[];
  /** The origin that the client used to reach the sandbox. */
  origin: string;
  clientAddress: string;
  method: string;
  path: string;
  headers: IncomingHttpHeaders;
  query: Fields;
  body: Body;
  /** The body as it was sent, for checking a signature. */
  rawBody: Buffer;
}

type ParameterName<Pattern> = Pattern extends `${infer Segment}/${infer Rest}`
  ? ParameterName<Segment> | ParameterName<Rest>
  : Pattern extends `:${infer Name}` | `*${infer Name}`
    ? Name
    : never;

export interface Route {
  method: string;
  matches: (path: string) => boolean;
  answer: (call: Call) => unknown;
}

const toExpression = (pattern: string) =>
  new RegExp(
    `^${pattern
      .replaceAll('.', '\\.')
      .replace(/:(\w+)/g, '(?<$1>[^/]+)')
      .replace(/\*(\w+)/g, '(?<$1>.+)')}$`,
  );

const decode = (segment: string) => {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw malformed(`"${segment}" is not percent-encoded text`);
  }
};

/**
 * In a pattern, `:name` matches one segment and `*name` the rest of the path. `access` rejects unauthorised
 * callers and passes the caller to the handler. The handler's result is sent as JSON unless it is a `Reply`;
 * undefined sends an empty body.
 */
export const route = <Pattern extends string, Caller extends object>(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  pattern: Pattern,
  access: (call: Call) => Caller,
  endpoint: (call: Call & Caller & { param: (name: ParameterName<Pattern>) => string }) => unknown,
): Route => {
  const expression = toExpression(pattern);
  return {
    method,
    matches: path => expression.test(path),
    answer: call => {
      const values = expression.exec(call.path)?.groups ?? {};
      const param = (name: string) => decode(values[name] ?? '');
      return endpoint({ ...call, ...access(call), param });
    },
  };
};
