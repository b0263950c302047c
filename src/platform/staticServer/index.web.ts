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

const install = async () => {
  const scope = `${SCOPE}/`;
  const known = await navigator.serviceWorker.getRegistration(scope);
  if (known?.active) return;
  const { installing, waiting, active } = await navigator.serviceWorker.register(WORKER, { scope });
  const worker = installing ?? waiting ?? active;
  if (worker) await untilActivated(worker);
};

export const staticServer: StaticServer = {
  prepare: install,
  async start(directory) {
    await install();
    // The browser stops an idle worker by itself.
    return { url: `${window.location.origin}${SCOPE}${directory}/`, stop: async () => {} };
  },
};
