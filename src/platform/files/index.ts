import { mkdir } from '@dr.pogodin/react-native-fs';
import { Directory, File, Paths } from 'expo-file-system';
import { createDownloadResumable } from 'expo-file-system/legacy';
import { Platform } from 'react-native';

import { withoutSecrets } from '#/platform/crashReports/shared';
import { checkPath } from './shared';
import type { Files } from './types';

const withoutSlash = (uri: string) => uri.replace(/\/+$/, '');

/** Android rejects unencoded URIs. */
const infoOf = (uri: string) => Paths.info(Paths.join(uri));

const isDirectory = (uri: string) => infoOf(uri).isDirectory === true;

const remove = async (uri: string) => {
  checkPath(uri);
  if (infoOf(uri).exists) (isDirectory(uri) ? new Directory(uri) : new File(uri)).delete();
};

const excludeFromBackup = async (uri: string) => {
  if (Platform.OS !== 'ios') return;
  try {
    // It takes a path, not a URI.
    await mkdir(decodeURIComponent(uri), { NSURLIsExcludedFromBackupKey: true });
  } catch (error) {
    console.warn(`${uri} could not be excluded from the backup`, error);
  }
};

/** Clears the destination first, or a directory would be moved into the existing one. */
const relocate = async (from: string, to: string, way: 'move' | 'copy') => {
  if (withoutSlash(from) === withoutSlash(to)) return;
  checkPath(from);
  const isTree = isDirectory(from);
  if (!isTree && !new File(from).exists) throw new Error(`There is no file ${from}`);
  await remove(to);
  await (isTree ? new Directory(from)[way](new Directory(to)) : new File(from)[way](new File(to)));
};

const CHECK_INTERVAL = 10_000;

/** Consecutive checks without progress. Time suspended in the background counts as one. */
const SILENT_CHECKS = 6;

/** Each running transfer's count of checks without progress. */
const running = new Set<{ silence: number }>();

/** While one transfer makes progress, others may only be waiting: iOS runs a few at a time. */
const restartStallTimeouts = () => running.forEach(transfer => (transfer.silence = 0));

/** Adds a stall timeout: iOS retries for days when the connection drops or the server is unreachable. */
const transferWithTimeout = async (url: string, uri: string, headers?: Record<string, string>) => {
  const state = { silence: 0 };
  const transfer = createDownloadResumable(url, uri, { headers }, restartStallTimeouts);
  const end = () => transfer.cancelAsync().catch((error: unknown) => console.warn(error));
  const watch = setInterval(() => {
    state.silence += 1;
    if (state.silence === SILENT_CHECKS) void end();
  }, CHECK_INTERVAL);
  running.add(state);
  try {
    return await transfer.downloadAsync();
  } finally {
    running.delete(state);
    clearInterval(watch);
    // Otherwise its progress listener leaks.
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
    checkPath(uri);
    new Directory(uri).create({ intermediates: true, idempotent: true });
    await excludeFromBackup(uri);
  },
  excludeFromBackup,
  list: async uri => new Directory(uri).list().map(({ name }) => name),
  readText: async uri => new File(uri).text(),
  async writeText(uri, text) {
    checkPath(uri);
    new File(uri).write(text);
  },
  readBytes: async uri => new File(uri).bytes(),
  async writeBytes(uri, bytes) {
    checkPath(uri);
    new File(uri).write(bytes);
  },
  move: (from, to) => relocate(from, to, 'move'),
  copy: (from, to) => relocate(from, to, 'copy'),
  remove,
  async download(url, uri, { headers } = {}) {
    checkPath(uri);
    // The new API rejects error responses without their status, and the plain download hangs on Android if
    // the connection drops.
    try {
      const reply = await transferWithTimeout(url, uri, headers);
      if (!reply) throw new Error('The download was interrupted');
      const names = Object.entries(reply.headers).map(([name, value]) => [name.toLowerCase(), value]);
      return { status: reply.status, headers: Object.fromEntries(names) };
    } catch (error) {
      await remove(uri);
      // On iOS the message quotes the URL, which may contain an access token.
      throw new Error(withoutSecrets(String(error)));
    }
  },
  displayUri: async uri => uri,
};
