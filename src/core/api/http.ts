import { withFileNames } from '#/core/api/formFile';
import { keepAwakeDuring } from '#/platform/keepAwake';

export type RequestBody = FormData | string | null;

type HttpRequest = {
  method: string;
  headers?: Record<string, string>;
  body?: RequestBody;
  /** In milliseconds. Has no effect on uploads. */
  timeLimit?: number;
};

/**
 * `reason` is the server's user-facing error message. `date` is the server's time, which a browser may hide; uploads
 * don't read it.
 */
export type HttpReply = { status: number; text: string; reason: string | null; date?: string | null };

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

const send = async (
  url: string,
  { timeLimit = DEFAULT_TIME_LIMIT, ...request }: HttpRequest,
): Promise<HttpReply> => {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), timeLimit);
  try {
    const response = await fetch(url, { ...request, signal: controller.signal });
    const { status, headers } = response;
    return { status, text: await response.text(), reason: headers.get('Reason'), date: headers.get('Date') };
  } finally {
    clearTimeout(timer);
  }
};

/**
 * Uses XMLHttpRequest, because `fetch` can't send a file by URI. An upload may take any time while it makes
 * progress. Android and browsers would wait for a stalled one for ever.
 */
const upload = (url: string, { method, headers = {} }: HttpRequest, form: FormData) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return new Promise<HttpReply>((resolve, reject) => {
    const request = new XMLHttpRequest();
    const fail = () => reject(new TypeError('Network request failed'));
    const restartTimer = () => {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), UPLOAD_STALL_LIMIT);
    };
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.onload = () => {
      const { status, responseText } = request;
      resolve({ status, text: responseText, reason: request.getResponseHeader('Reason') });
    };
    request.onerror = fail;
    request.ontimeout = fail;
    request.onabort = fail;
    request.upload.onprogress = restartTimer;
    restartTimer();
    request.send(withFileNames(form));
  }).finally(() => clearTimeout(timer));
};

/** Rejects only on network failure; resolves for any HTTP status. */
export const sendRequest = (url: string, request: HttpRequest) =>
  holdsFile(request.body) ? keepAwakeDuring(upload(url, request, request.body)) : send(url, request);
