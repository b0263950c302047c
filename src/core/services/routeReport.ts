/** A screen view, as sent to crash reporting and analytics. */
export type RouteReport = { routeName: string; params?: object };

/** Params that are never reported: display texts, callbacks and user messages. */
const KEPT_INSIDE = ['title', 'headerRight', 'validate', 'message'];

const isPlainObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** A URL's query may contain an access token. */
const stripQueries = (value: unknown): unknown => {
  if (typeof value === 'string') {
    return /^\s*[a-z][\w+.-]*:\/\//i.test(value) ? value.replace(/[?#][^]*/, '') : value;
  }
  if (Array.isArray(value)) return value.map(stripQueries);
  return isPlainObject(value) ? cutEntries(value) : value;
};

/** Anyone with a signature's salt can sign as the learner. */
const isSecret = (key: string) => key === 'salt';

const cutEntries = (record: object) =>
  Object.fromEntries(
    Object.entries(record).flatMap(([key, value]) => (isSecret(key) ? [] : [[key, stripQueries(value)]])),
  );

/** Strips private data from route params before they go to external services. */
export const getReportedParameters = ({ params = {} }: RouteReport): Record<string, unknown> =>
  cutEntries(Object.fromEntries(Object.entries(params).filter(([key]) => !KEPT_INSIDE.includes(key))));
