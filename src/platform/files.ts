import { Directory, File, Paths } from 'expo-file-system';
import { downloadAsync } from 'expo-file-system/legacy';

import type { Files } from './files.types';

const withSlash = (uri: string) => (uri.endsWith('/') ? uri : `${uri}/`);

const entryAt = (uri: string) => (Paths.info(uri).isDirectory ? new Directory(uri) : new File(uri));

export const files: Files = {
  documentDirectory: withSlash(Paths.document.uri),
  async exists(uri) {
    return Paths.info(uri).exists;
  },
  async info(uri) {
    const { exists, size } = entryAt(uri).info();
    return { exists, size: size ?? 0 };
  },
  async makeDirectory(uri) {
    new Directory(uri).create({ intermediates: true, idempotent: true });
  },
  async list(uri) {
    return new Directory(uri).list().map((entry) => entry.name);
  },
  async readText(uri) {
    return new File(uri).text();
  },
  async writeText(uri, text) {
    new File(uri).write(text);
  },
  async readBytes(uri) {
    return new File(uri).bytes();
  },
  async writeBytes(uri, bytes) {
    new File(uri).write(bytes);
  },
  async move(from, to) {
    await entryAt(from).move(new File(to), { overwrite: true });
  },
  async copy(from, to) {
    await entryAt(from).copy(new File(to), { overwrite: true });
  },
  async remove(uri) {
    if (Paths.info(uri).exists) {
      entryAt(uri).delete();
    }
  },
  async download(url, uri, { headers } = {}) {
    const reply = await downloadAsync(url, uri, { headers });
    return { status: reply.status, headers: reply.headers };
  },
  async displayUri(uri) {
    return uri;
  },
};
