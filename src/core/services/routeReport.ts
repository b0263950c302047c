/** A screen that was opened, as crash reports and usage events note it. */
export type RouteReport = { routeName: string; params?: object };

/** Texts and functions meant for a screen, and what people wrote to each other. */
const KEPT_INSIDE = ['title', 'headerRight', 'validate', 'message'];

const isPlainObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** The query of an address may carry an access token. */
const cutAddresses = (value: unknown): unknown => {
  if (typeof value === 'string') {
    return /^\s*[a-z][\w+.-]*:\/\//i.test(value) ? value.replace(/[?#][^]*/, '') : value;
  }
  if (Array.isArray(value)) return value.map(cutAddresses);
  return isPlainObject(value) ? cutEntries(value) : value;
};

/** Whoever knows the salt of a signature can sign for the learner. */
const isSecret = (key: string) => key === 'salt';

const cutEntries = (record: object) =>
  Object.fromEntries(
    Object.entries(record).flatMap(([key, value]) => (isSecret(key) ? [] : [[key, cutAddresses(value)]])),
  );

/** What the outside services may know about the parameters of a route. */
export const getReportedParameters = ({ params = {} }: RouteReport): Record<string, unknown> =>
  cutEntries(Object.fromEntries(Object.entries(params).filter(([key]) => !KEPT_INSIDE.includes(key))));
