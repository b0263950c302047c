import { Directory, File, Paths } from 'expo-file-system';
import { createDownloadResumable } from 'expo-file-system/legacy';

import type { Files } from './files.types';

const withoutSlash = (uri: string) => uri.replace(/\/+$/, '');

const isDirectory = (uri: string) => Paths.info(uri).isDirectory === true;

const remove = async (uri: string) => {
  if (Paths.info(uri).exists) (isDirectory(uri) ? new Directory(uri) : new File(uri)).delete();
};

/** Clears the new place first: a directory would otherwise move into the one that is there. */
const relocate = async (from: string, to: string, way: 'move' | 'copy') => {
  if (withoutSlash(from) === withoutSlash(to)) return;
  const isTree = isDirectory(from);
  if (!isTree && !new File(from).exists) throw new Error(`There is no file ${from}`);
  await remove(to);
  await (isTree ? new Directory(from)[way](new Directory(to)) : new File(from)[way](new File(to)));
};

export const files: Files = {
  documentDirectory: `${withoutSlash(Paths.document.uri)}/`,
  exists: async uri => Paths.info(uri).exists,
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
    const transfer = createDownloadResumable(url, uri, { headers });
    try {
      const reply = await transfer.downloadAsync();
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
