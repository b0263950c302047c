/** The last segment of these paths is a one-time sign-in token or code. */
const SECRET_PATHS = /(\/(?:getQrCodeUserInfos|isTwoAuthValid)\/)[^\s/?#"]+/g;

/** Cuts a text at its first URL's query. The rest of the text may belong to it, because a query can hold spaces. */
const cutAtQuery = (text: string) => {
  for (const { 0: word, index } of text.matchAll(/[^\s?#]+/g)) {
    const end = index + word.length;
    if (word.includes('/') && /[?#]/.test(text.charAt(end))) return text.slice(0, end);
  }
  return text;
};

/** Removes what may be a token, code or signature from the URLs in a text. */
export const withoutSecrets = (text: string) => cutAtQuery(text.replace(SECRET_PATHS, '$1'));

const isPlainObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

const clean = (value: unknown): unknown => {
  if (typeof value === 'string') return withoutSecrets(value);
  if (Array.isArray(value)) return value.map(clean);
  return isPlainObject(value) ? cleanData(value) : value;
};

/** `arguments` are what was logged to the console. The breadcrumb's message has them as text. */
const DROPPED = ['http.query', 'http.fragment', 'arguments'];

const cleanData = (data: object): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(data)
      .filter(([name]) => !DROPPED.includes(name))
      .map(([name, value]) => [name, clean(value)]),
  );

/** The SDK records requests, page URLs and console output automatically. */
export const cleanNote = <Note extends object>(note: Note): Note => ({ ...note, ...cleanData(note) });

/** The parts that quote URLs. The others are the SDK's own data. */
const QUOTING_PARTS = ['message', 'exception', 'extra', 'breadcrumbs'];

export const cleanReport = <Report extends object>(report: Report): Report => {
  const parts = Object.entries(report).filter(([name]) => QUOTING_PARTS.includes(name));
  return { ...report, ...cleanData(Object.fromEntries(parts)) };
};
