import { Directory, File, Paths } from 'expo-file-system';
import { createDownloadResumable } from 'expo-file-system/legacy';

import type { Files } from './types';

const withoutSlash = (uri: string) => uri.replace(/\/+$/, '');

/** Android refuses an address whose characters are not encoded. */
const infoOf = (uri: string) => Paths.info(Paths.join(uri));

const isDirectory = (uri: string) => infoOf(uri).isDirectory === true;

const remove = async (uri: string) => {
  if (infoOf(uri).exists) (isDirectory(uri) ? new Directory(uri) : new File(uri)).delete();
};

/** Clears the new place first: a directory would otherwise move into the one that is there. */
const relocate = async (from: string, to: string, way: 'move' | 'copy') => {
  if (withoutSlash(from) === withoutSlash(to)) return;
  const isTree = isDirectory(from);
  if (!isTree && !new File(from).exists) throw new Error(`There is no file ${from}`);
  await remove(to);
  await (isTree ? new Directory(from)[way](new Directory(to)) : new File(from)[way](new File(to)));
};

const CHECK_INTERVAL = 10_000;

/** Checks in a row without any data. Time that the application sleeps in the background counts as one. */
const SILENT_CHECKS = 6;

/** iOS goes on trying for days when the connection breaks or the server cannot be reached. */
const transferPatiently = async (url: string, uri: string, headers?: Record<string, string>) => {
  let silence = 0;
  const transfer = createDownloadResumable(url, uri, { headers }, () => {
    silence = 0;
  });
  const end = () => transfer.cancelAsync().catch((error: unknown) => console.warn(error));
  const watch = setInterval(() => {
    silence += 1;
    if (silence === SILENT_CHECKS) void end();
  }, CHECK_INTERVAL);
  try {
    return await transfer.downloadAsync();
  } finally {
    clearInterval(watch);
    // Its listener for the progress would otherwise stay for good.
    void end();
  }
};

export const files: Files = {
  documentDirectory: `${withoutSlash(Paths.document.uri)}/`,
  exists: async uri => infoOf(uri).exists,
  async info(uri) {
    const { exists, size } = (isDirectory(uri) ? new Directory(uri) : new File(uri)).info();
    return { exists, size: size ?? 0 };
  },
  async makeDirectory(uri) {
    new Directory(uri).create({ intermediates: true, idempotent: true });
  },
  list: async uri => new Directory(uri).list().map(({ name }) => name),
  readText: async uri => new File(uri).text(),
  async writeText(uri, text) {
    new File(uri).write(text);
  },
  readBytes: async uri => new File(uri).bytes(),
  async writeBytes(uri, bytes) {
    new File(uri).write(bytes);
  },
  move: (from, to) => relocate(from, to, 'move'),
  copy: (from, to) => relocate(from, to, 'copy'),
  remove,
  async download(url, uri, { headers } = {}) {
    // The newer interface refuses a reply with an error status and does not tell which; the plain download
    // never ends on Android when the connection breaks in the middle.
    try {
      const reply = await transferPatiently(url, uri, headers);
      if (!reply) throw new Error('The download was interrupted');
      const names = Object.entries(reply.headers).map(([name, value]) => [name.toLowerCase(), value]);
      return { status: reply.status, headers: Object.fromEntries(names) };
    } catch (error) {
      await remove(uri);
      throw error;
    }
  },
  displayUri: async uri => uri,
};
