import { withFileNames } from '#/core/api/formFile';
import { keepAwakeDuring } from '#/platform/keepAwake/keepAwakeDuring';

export type RequestBody = FormData | string | null;

type HttpRequest = {
  method: string;
  headers?: Record<string, string>;
  body?: RequestBody;
  /** In milliseconds. Has no effect on uploads. */
  timeLimit?: number;
};

/** `reason` is the server's user-facing error message. `date` is the server's time, which a browser may hide. */
export type HttpReply = { status: number; text: string; reason: string | null; date: string | null };

/** Headers that bypass the HTTP cache. */
export const NO_CACHE = {
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  Pragma: 'no-cache',
  Expires: '0',
};

/** Statuses from here up mean a server failure, not a rejection. */
export const SERVER_FAILURE = 500;

const REQUEST_TIMEOUT = 408;
const TOO_MANY_REQUESTS = 429;

/** Whether the same request may succeed later: the status says nothing about the request or its token. */
export const isTemporary = (status: number) =>
  status >= SERVER_FAILURE || status === REQUEST_TIMEOUT || status === TOO_MANY_REQUESTS;

const DEFAULT_TIME_LIMIT = 60_000;

/** Generous, because the server passes a file on to its storage before it responds. */
const UPLOAD_STALL_LIMIT = 300_000;

const holdsFile = (body: RequestBody | undefined): body is FormData =>
  body instanceof FormData && [...body.values()].some(value => typeof value !== 'string');

/** Unlike `getResponseHeader`, this logs no error if a browser hides the header. */
const readHeader = (request: XMLHttpRequest, name: string) =>
  new RegExp(`^${name}: (.*)$`, 'im').exec(request.getAllResponseHeaders())?.[1] ?? null;

/**
 * Rejects only on network failure; resolves for any HTTP status.
 *
 * Uses XMLHttpRequest, because React Native's `fetch` can't send a file by URI, and hands over a response through a
 * timer: Android pauses timers while the app is in the background.
 */
export const sendRequest = (
  url: string,
  { method, headers = {}, body = null, timeLimit = DEFAULT_TIME_LIMIT }: HttpRequest,
) => {
  const isUpload = holdsFile(body);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const reply = new Promise<HttpReply>((resolve, reject) => {
    const request = new XMLHttpRequest();
    const fail = () => reject(new TypeError('Network request failed'));
    const restartTimer = () => {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), isUpload ? UPLOAD_STALL_LIMIT : timeLimit);
    };
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.onload = () => {
      const { status, responseText: text } = request;
      resolve({ status, text, reason: readHeader(request, 'Reason'), date: readHeader(request, 'Date') });
    };
    request.onerror = fail;
    request.ontimeout = fail;
    request.onabort = fail;
    // An upload may take any time while it makes progress.
    if (isUpload) request.upload.onprogress = restartTimer;
    restartTimer();
    request.send(isUpload ? withFileNames(body) : body);
  }).finally(() => clearTimeout(timer));
  return isUpload ? keepAwakeDuring(reply) : reply;
};
