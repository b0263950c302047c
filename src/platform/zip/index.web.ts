import { inStore } from '#/platform/browser/database';
import { files } from '#/platform/files';
import { checkEntries, isDirectory, linkedPathOf } from './shared';
import type { Zip } from './types';

type Entry = [name: string, content: Blob];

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
      .map(([name, content]) => ({ uri: `file://${target}/${linkedPathOf(name)}`, content }));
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
