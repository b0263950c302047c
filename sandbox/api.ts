import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { CONTROL_PATH } from './control';
import type { Company } from './data/companies';
import { readBody } from './http/body';
import { readFields } from './http/fields';
import { Refusal } from './http/refusal';
import { listsAsObjects, Reply, toReply } from './http/reply';
import { allowBrowsers, respond } from './http/respond';
import type { Call, Route } from './http/router';
import type { Platform } from './platform';
import type { ReceivedRequest, State } from './state';

const REMEMBERED_REQUESTS = 1000;

interface ApiOptions {
  platform: Platform;
  routes: Route[];
  livesHere: (company: Company) => boolean;
  onFault: (request: ReceivedRequest) => void;
}

const readAll = async (request: IncomingMessage) => {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks);
};

const remember = ({ requests }: State, { method = 'GET', headers }: IncomingMessage, path: string) => {
  const received: ReceivedRequest = {
    method,
    path,
    query: {},
    headers,
    body: null,
    status: null,
    refusal: null,
  };
  if (!path.startsWith(CONTROL_PATH)) requests.push(received);
  if (requests.length > REMEMBERED_REQUESTS) requests.shift();
  return received;
};

const takeDisturbance = ({ disturbances }: State, { method, path }: ReceivedRequest) => {
  const index = disturbances.findIndex(
    candidate => path.startsWith(candidate.path) && (candidate.method ?? method) === method,
  );
  const disturbance = disturbances[index];
  if (!disturbance) return undefined;
  disturbance.times -= 1;
  if (disturbance.times === 0) disturbances.splice(index, 1);
  return disturbance;
};

const refusalReply = ({ message, body, status, hasReasonHeader }: Refusal, { hidesReasons }: State) =>
  new Reply(
    JSON.stringify(body),
    'application/json',
    status,
    hasReasonHeader && !hidesReasons ? { Reason: message } : undefined,
  );

export const createApi = ({ platform, routes, livesHere, onFault }: ApiOptions): RequestListener => {
  const callEndpoint = async (
    request: IncomingMessage,
    { path, query }: ReceivedRequest,
    content: Pick<Call, 'body' | 'rawBody'>,
    origin: string,
  ) => {
    const method = request.method === 'HEAD' ? 'GET' : (request.method ?? 'GET');
    const route = routes.find(candidate => candidate.method === method && candidate.matches(path));
    if (!route) throw new Refusal(`There is no ${method} ${path}`, { status: 404, body: {}, isFault: true });
    const result = await route.answer({
      ...platform,
      companies: platform.state.companies.filter(livesHere),
      origin,
      clientAddress: request.socket.remoteAddress ?? '',
      method,
      path,
      headers: request.headers,
      query,
      ...content,
    });
    // The other services always send proper lists.
    const isPlatform = request.headers['x-subdomain'] !== undefined;
    return toReply(result, isPlatform && platform.state.sendsListsAsObjects ? listsAsObjects : undefined);
  };

  const answer = async (request: IncomingMessage, response: ServerResponse) => {
    const origin = `http://${request.headers.host}`;
    const { pathname, searchParams } = new URL(request.url ?? '/', origin);
    const received = remember(platform.state, request, pathname);
    try {
      received.query = readFields(searchParams);
      const rawBody = await readAll(request);
      const body = readBody(request.headers['content-type'] ?? '', rawBody);
      received.body = body.kind === 'json' ? body.json : body.fields;
      const disturbance = takeDisturbance(platform.state, received);
      const call = () => callEndpoint(request, received, { body, rawBody }, origin);
      const early = disturbance?.isProcessed ? await call() : undefined;
      if (disturbance?.delay) await wait(disturbance.delay, undefined, { signal: platform.stopping.signal });
      await disturbance?.held;
      if (disturbance?.drop) return response.destroy();
      respond(request, response, disturbance?.reply ?? early ?? (await call()), origin);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      received.refusal = error.message;
      respond(request, response, refusalReply(error, platform.state), origin);
      if (error.isFault) onFault(received);
    } finally {
      received.status = response.statusCode;
    }
  };

  return (request, response) => {
    allowBrowsers(response);
    if (request.method === 'OPTIONS') return response.writeHead(204).end();
    answer(request, response).catch(error => {
      if (!platform.stopping.signal.aborted) console.error(error);
      if (response.headersSent) return response.destroy();
      response.writeHead(500).end();
    });
  };
};
