const NAME = 'orvanta';
const VERSION = 1;

export type StoreName = 'values' | 'files';

let opened: Promise<IDBDatabase> | null = null;

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(NAME, VERSION);
    request.onupgradeneeded = () => {
      request.result.createObjectStore('values');
      request.result.createObjectStore('files');
    };
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      const database = request.result;
      // Another page of the application may need a newer version, and the browser may close it by itself.
      database.onversionchange = () => database.close();
      database.onclose = () => {
        opened = null;
      };
      resolve(database);
    };
  });

const getDatabase = () => {
  opened ??= openDatabase().catch((error: unknown) => {
    opened = null;
    throw error;
  });
  return opened;
};

/**
 * Runs `work` in one transaction and gives the result of the request that it returns, once all is written.
 * `work` must make all its requests at once or in the events of its own requests: the browser ends a
 * transaction that waits for anything else.
 */
export const inStore = async <Result>(
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> => {
  const database = await getDatabase();
  return new Promise<Result>((resolve, reject) => {
    const transaction = database.transaction(name, mode);
    const request = work(transaction.objectStore(name));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error ?? new Error('The browser ended the transaction'));
  });
};
