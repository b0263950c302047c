import { inStore } from '#/platform/browser/database';
import { files } from '#/platform/files';
import { checkEntries, isDirectory } from './shared';
import type { Zip } from './types';

type Entry = [name: string, content: Blob];

/** The letters of code page 437 from 0x80 on, in which Windows writes entry names. */
const DOS_LETTERS = 'ÇüéâäàåçêëèïîìÄÅÉæÆôöòûùÿÖÜ¢£¥₧ƒáíóúñÑ';

/** fflate reads a name without the UTF-8 flag as Latin-1. Such a name is UTF-8 after all, or code page 437. */
const decodeName = (name: string) => {
  if (/[\u0100-\uffff]/.test(name)) return name;
  try {
    const bytes = Uint8Array.from(name, letter => letter.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    if (!/[\x80-\x9f]/.test(name)) return name;
    return name.replace(/[\x80-\xa5]/g, letter => DOS_LETTERS.charAt(letter.charCodeAt(0) - 0x80));
  }
};

const segmentsOf = (name: string) =>
  decodeName(name)
    .normalize()
    .split(/[/\\]/)
    .filter(segment => segment !== '' && segment !== '.');

const readEntries = async (archive: Blob) => {
  const { workerScript } = await import('./unzipWorker.web');
  const url = URL.createObjectURL(new Blob([workerScript], { type: 'text/javascript' }));
  const worker = new Worker(url);
  try {
    return await new Promise<Entry[]>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Entry[]>) => resolve(data);
      worker.onerror = event => {
        event.preventDefault();
        reject(new Error(`The archive cannot be read: ${event.message}`));
      };
      worker.postMessage(archive);
    });
  } finally {
    worker.terminate();
    URL.revokeObjectURL(url);
  }
};

export const zip: Zip = {
  async unzip(archive, target) {
    const entries = await readEntries(
      await inStore<Blob>('files', 'readonly', store => store.get(`file://${archive}`)),
    );
    checkEntries(entries.map(([name]) => name));

    const contents = entries
      .filter(([name]) => !isDirectory(name))
      .map(([name, content]) => ({ uri: [`file://${target}`, ...segmentsOf(name)].join('/'), content }));
    for (const directory of new Set(contents.map(({ uri }) => uri.slice(0, uri.lastIndexOf('/'))))) {
      await files.makeDirectory(directory);
    }
    // One transaction: with a full disk, no file is written.
    return inStore('files', 'readwrite', store => {
      for (const { uri, content } of contents) store.put(content, uri);
      return { result: target };
    });
  },
};
