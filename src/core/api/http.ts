export type RequestBody = FormData | string | null;

type HttpRequest = { method: string; headers?: Record<string, string>; body?: RequestBody };

/** `reason` is the server's user-facing error message. */
export type HttpReply = { status: number; text: string; reason: string | null };

/** Headers that bypass the HTTP cache. */
export const NO_CACHE = {
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  Pragma: 'no-cache',
  Expires: '0',
};

/** Statuses from here up mean a server failure, not a rejection. */
export const SERVER_FAILURE = 500;

const TIME_LIMIT = 60_000;

const holdsFile = (body: RequestBody | undefined) =>
  body instanceof FormData && [...body.values()].some(value => typeof value !== 'string');

const send = async (url: string, request: HttpRequest): Promise<HttpReply> => {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), TIME_LIMIT);
  try {
    const response = await fetch(url, { ...request, signal: controller.signal });
    return { status: response.status, text: await response.text(), reason: response.headers.get('Reason') };
  } finally {
    clearTimeout(timer);
  }
};

/**
 * Uses XMLHttpRequest: `fetch` would load the whole file into memory and can't send a file by URI. No
 * timeout.
 */
const upload = (url: string, { method, headers = {}, body }: HttpRequest) =>
  new Promise<HttpReply>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.onload = () => {
      const { status, responseText } = request;
      resolve({ status, text: responseText, reason: request.getResponseHeader('Reason') });
    };
    const fail = () => reject(new TypeError('Network request failed'));
    request.onerror = fail;
    // iOS and Android have their own timeouts for stalled connections.
    request.ontimeout = fail;
    request.send(body);
  });

/** Rejects only on network failure; resolves for any HTTP status. */
export const sendRequest = (url: string, request: HttpRequest) =>
  holdsFile(request.body) ? upload(url, request) : send(url, request);
