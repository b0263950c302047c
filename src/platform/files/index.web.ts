import { inStore } from '#/platform/browser/database';
import { fetchFile } from '#/platform/browser/fetchFile';
import { checkPath } from './shared';
import type { Files } from './types';

/** Files are stored as their content, directories as this marker. */
const DIRECTORY = 'directory';

type Entry = { path: string; content: Blob | typeof DIRECTORY };

const pathOf = (uri: string) => uri.replace(/\/+$/, '');

const parentOf = (path: string) => path.slice(0, path.lastIndexOf('/'));

const isWithin = (directory: string, path: string) => path === directory || path.startsWith(`${directory}/`);

const documentDirectory = 'file:///documents/';
const ROOT = pathOf(documentDirectory);

/** Picked files aren't in the database: the browser holds them until the page unloads. */
const isPicked = (uri: string) => uri.startsWith('blob:');

const getEntry = async (uri: string): Promise<Entry['content'] | undefined> => {
  if (isPicked(uri)) return (await fetch(uri)).blob();
  return pathOf(uri) === ROOT ? DIRECTORY : inStore('files', 'readonly', store => store.get(pathOf(uri)));
};

const getContent = async (uri: string): Promise<Blob> => {
  const content = await getEntry(uri);
  if (!content || content === DIRECTORY) throw new Error(`There is no file ${uri}`);
  return content;
};

/** The entry and, for a directory, its descendants. */
const getTree = async (uri: string): Promise<Entry[]> => {
  if (isPicked(uri)) return [{ path: uri, content: await getContent(uri) }];
  const top = pathOf(uri);
  const entries: Entry[] = [];
  await inStore('files', 'readonly', store => {
    // "0" sorts right after "/", so the range covers the tree but may include some siblings.
    const request = store.openCursor(IDBKeyRange.bound(top, `${top}0`, false, true));
    request.onsuccess = () => {
      const cursor = request.result;
      if (!cursor) return;
      const path = String(cursor.key);
      if (isWithin(top, path)) entries.push({ path, content: cursor.value });
      cursor.continue();
    };
    return request;
  });
  return entries;
};

const displayUris = new Map<string, Promise<string>>();

const forgetDisplayUris = (changedPath: string) => {
  for (const [path, address] of displayUris) {
    if (!isWithin(changedPath, path)) continue;
    displayUris.delete(path);
    void address.then(URL.revokeObjectURL);
  }
};

/** Fails if the parent directory is missing, as on a device. */
const putContent = async (uri: string, content: Blob) => {
  checkPath(uri);
  const path = pathOf(uri);
  if ((await getEntry(parentOf(path))) !== DIRECTORY) throw new Error(`There is no directory for ${uri}`);
  await inStore('files', 'readwrite', store => store.put(content, path));
  forgetDisplayUris(path);
};

const makeDirectory = async (uri: string) => {
  checkPath(uri);
  for (let path = pathOf(uri); isWithin(ROOT, parentOf(path)); path = parentOf(path)) {
    if (!(await getEntry(path))) await inStore('files', 'readwrite', store => store.put(DIRECTORY, path));
  }
};

const remove = async (uri: string) => {
  checkPath(uri);
  const top = pathOf(uri);
  await inStore('files', 'readwrite', store => {
    store.delete(top);
    return store.delete(IDBKeyRange.bound(`${top}/`, `${top}0`, false, true));
  });
  forgetDisplayUris(top);
};

const copy = async (from: string, to: string) => {
  const [source, target] = [pathOf(from), pathOf(to)];
  const entries = await getTree(from);
  if (entries.length === 0) throw new Error(`There is no file ${from}`);
  if (source === target) return;
  await remove(target);
  for (const { path, content } of entries) {
    const place = target + path.slice(source.length);
    await (content === DIRECTORY ? makeDirectory(place) : putContent(place, content));
  }
};

export const files: Files = {
  documentDirectory,
  exists: async uri => Boolean(await getEntry(uri)),
  async info(uri) {
    const entries = await getTree(uri);
    const sizes = entries.map(({ content }) => (content === DIRECTORY ? 0 : content.size));
    return { exists: await files.exists(uri), size: sizes.reduce((sum, size) => sum + size, 0) };
  },
  makeDirectory,
  excludeFromBackup: async () => {},
  async list(uri) {
    const directory = pathOf(uri);
    if ((await getEntry(directory)) !== DIRECTORY) throw new Error(`There is no directory ${uri}`);
    const paths = (await getTree(directory)).map(({ path }) => path);
    return paths.filter(path => parentOf(path) === directory).map(path => path.slice(directory.length + 1));
  },
  readText: async uri => (await getContent(uri)).text(),
  writeText: (uri, text) => putContent(uri, new Blob([text])),
  readBytes: async uri => new Uint8Array(await (await getContent(uri)).arrayBuffer()),
  writeBytes: (uri, bytes) => putContent(uri, new Blob([new Uint8Array(bytes)])),
  async move(from, to) {
    await copy(from, to);
    if (pathOf(from) !== pathOf(to)) await remove(from);
  },
  copy,
  remove,
  async download(url, uri, { headers } = {}) {
    const { response, content } = await fetchFile(url, headers);
    await putContent(uri, content);
    return { status: response.status, headers: Object.fromEntries(response.headers) };
  },
  async displayUri(uri) {
    if (!uri.startsWith('file:')) return uri;
    const path = pathOf(uri);
    // A missing file fails in the view that shows it, as on a device.
    const address = displayUris.get(path) ?? getContent(path).then(URL.createObjectURL, () => uri);
    displayUris.set(path, address);
    return address;
  },
};
