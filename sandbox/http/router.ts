import type { IncomingHttpHeaders } from 'node:http';
import type { Company } from '../data/companies';
import type { Platform } from '../platform';
import type { Body } from './body';
import type { Fields } from './fields';
import { malformed } from './refusal';

export interface Call extends Platform {
  /** The companies that live on the server which was asked. */
  companies: Company[];
  /** The address under which the client reached this platform. */
  origin: string;
  clientAddress: string;
  method: string;
  path: string;
  headers: IncomingHttpHeaders;
  query: Fields;
  body: Body;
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
 * In a pattern, `:name` stands for one segment and `*name` for the rest of the path. `access` turns away
 * whoever may not call and tells the endpoint who does. What the endpoint returns is answered as JSON, unless
 * it is a `Reply` of its own; nothing gives an empty body.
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
