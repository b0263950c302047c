export type RequestBody = FormData | string | null;

export type HttpRequest = { method: string; headers?: Record<string, string>; body?: RequestBody };

/** `reason` is the refusal that the server words for the user. */
export type HttpReply = { status: number; text: string; reason: string | null };

/** Headers for a reply that must be fresh. */
export const NO_CACHE = {
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  Pragma: 'no-cache',
  Expires: '0',
};

/** From this status on the server is out of order, and has refused nothing. */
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
 * `fetch` would hold the whole file in memory, and knows nothing of files that are only named by their
 * place on the device. An upload takes as long as it takes.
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
    // The systems of the devices have limits of their own for a connection that has fallen silent.
    request.ontimeout = fail;
    request.send(body);
  });

/** Rejects only when no reply came; a reply of any status resolves. */
export const sendRequest = (url: string, request: HttpRequest) =>
  holdsFile(request.body) ? upload(url, request) : send(url, request);
