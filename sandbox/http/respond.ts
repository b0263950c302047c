import type { IncomingMessage, ServerResponse } from 'node:http';
import { EventStream, type Reply } from './reply';

const CORS_HEADERS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, HEAD, POST, PUT, DELETE',
  'Access-Control-Allow-Headers':
    'Accept, Authorization, Cache-Control, Content-Type, Expires, Pragma, Range, X-Amz-Date, X-Amz-Security-Token, X-Amz-Target, X-Rep-Hints, X-Subdomain',
  'Access-Control-Expose-Headers': 'Content-Length, Content-Range, Reason',
  'Access-Control-Max-Age': '600',
};

export const allowBrowsers = (response: ServerResponse) =>
  response.setHeaders(new Map(Object.entries(CORS_HEADERS)));

/** Handles Range requests, without which some players show no video. */
const getByteRange = (bytes: Buffer, range: string | undefined) => {
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  if (first === '' && last === '') return undefined;
  const start = first === '' ? bytes.length - Number(last) : Number(first);
  const end = first === '' || last === '' ? bytes.length - 1 : Math.min(Number(last), bytes.length - 1);
  return start >= 0 && start <= end ? { start, end } : undefined;
};

const stream = (response: ServerResponse, { subscribe }: EventStream) => {
  response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
  response.write('\n');
  response.on(
    'close',
    subscribe(event => response.write(`data: ${JSON.stringify(event)}\n\n`)),
  );
};

/** Replaces `{{origin}}` in text with the origin that the client used to reach the sandbox. */
export const respond = (
  request: IncomingMessage,
  response: ServerResponse,
  reply: Reply | EventStream,
  origin: string,
) => {
  if (reply instanceof EventStream) return stream(response, reply);
  const { body, type, status, headers } = reply;
  const bytes = typeof body === 'string' ? Buffer.from(body.replaceAll('{{origin}}', origin)) : body;
  const piece = status === 200 ? getByteRange(bytes, request.headers.range) : undefined;
  const sent = piece ? bytes.subarray(piece.start, piece.end + 1) : bytes;
  response.writeHead(piece ? 206 : status, {
    'Content-Type': type,
    'Content-Length': sent.length,
    'Accept-Ranges': 'bytes',
    ...headers,
    ...(piece && { 'Content-Range': `bytes ${piece.start}-${piece.end}/${bytes.length}` }),
  });
  response.end(request.method === 'HEAD' ? undefined : sent);
};
