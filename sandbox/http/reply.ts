import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';

/** Any response other than JSON with status 200. */
export class Reply {
  constructor(
    readonly body: string | Buffer,
    readonly type: string,
    readonly status = 200,
    readonly headers: Record<string, string> = {},
  ) {}
}

/**
 * A streaming response. `subscribe` receives a function that sends an event, and returns a cleanup function.
 */
export class EventStream {
  constructor(readonly subscribe: (send: (event: object) => void) => () => void) {}
}

/** Turns each list into what the platform sends once its first row was removed: an object, or false if none is left. */
export const listsAsObjects = (_key: string, value: unknown) =>
  Array.isArray(value)
    ? value.length > 0 && Object.fromEntries(value.map((entry, index) => [index + 1, entry]))
    : value;

/** Serialises an endpoint's result at once, so that later changes to the state don't show in it. */
export const toReply = (result: unknown, replacer?: (key: string, value: unknown) => unknown) => {
  if (result instanceof Reply || result instanceof EventStream) return result;
  return new Reply(result === undefined ? '' : JSON.stringify(result, replacer), 'application/json');
};

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  '.htm': 'text/html',
  '.html': 'text/html',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.m4s': 'video/iso.segment',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.webm': 'video/webm',
  '.xml': 'application/xml',
};

export const mediaTypeOf = (extension: string) => TYPES[extension] ?? 'application/octet-stream';

export const fileReply = async (path: string) => new Reply(await readFile(path), mediaTypeOf(extname(path)));

export const textReply = (text: string) => new Reply(text, 'text/plain; charset=utf-8');

export const redirect = (url: string) => new Reply('', 'text/plain', 303, { Location: url });
