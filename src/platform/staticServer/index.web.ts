import { inStore } from '#/platform/browser/database';
import type { StaticServer } from './types';

/** The worker, in the public folder, answers requests under this path from the stored files. */
const SCOPE = '/stored-files';
const WORKER = '/storedFilesWorker.js';

const untilActivated = (worker: ServiceWorker) =>
  new Promise<void>((resolve, reject) => {
    const check = () => {
      if (worker.state === 'activated') resolve();
      if (worker.state === 'redundant') reject(new Error('The service worker could not be installed'));
    };
    worker.addEventListener('statechange', check);
    check();
  });

const keyOf = (path: string) => {
  const { origin, pathname } = new URL(path, window.location.origin);
  return (origin + pathname).toLowerCase();
};

const install = async () => {
  const scope = `${SCOPE}/`;
  const known = await navigator.serviceWorker.getRegistration(scope);
  if (known?.active) return;
  const { installing, waiting, active } = await navigator.serviceWorker.register(WORKER, { scope });
  const worker = installing ?? waiting ?? active;
  if (worker) await untilActivated(worker);
};

/** The files' handles, by the URL that serves each, in lower case. Their content stays on disk. */
const listFiles = async (directory: string) => {
  const served = new Map<string, Blob>();
  await inStore('files', 'readonly', store => {
    const request = store.openCursor(IDBKeyRange.bound(`file://${directory}/`, `file://${directory}0`));
    request.onsuccess = () => {
      const cursor = request.result;
      if (cursor?.value instanceof Blob) {
        served.set(keyOf(String(cursor.key).replace('file://', SCOPE)), cursor.value);
      }
      cursor?.continue();
    };
    return request;
  });
  return served;
};

export const staticServer: StaticServer = {
  prepare: install,
  async start(directory) {
    await install();
    const served = await listFiles(directory);
    // For the script that the worker adds to each page.
    Object.assign(window, { findServedFile: (url: string) => served.get(keyOf(url)) });
    // The browser stops an idle worker by itself.
    return { url: `${window.location.origin}${SCOPE}${directory}/`, stop: async () => {} };
  },
};
