const NAME = 'orvanta';
const VERSION = 1;

type StoreName = 'values' | 'files';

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
      const forget = () => {
        opened = null;
      };
      // The browser may end a connection by itself, for example when the user clears the site's data.
      database.onclose = forget;
      database.onversionchange = () => {
        database.close();
        forget();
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
 * Runs `work` in one transaction and resolves with its result after commit. `work` must make its requests
 * synchronously or in earlier requests' callbacks: IndexedDB commits a transaction that waits for anything
 * else.
 */
export const inStore = async <Result>(
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => { result: Result },
): Promise<Result> => {
  const database = await getDatabase();
  return new Promise<Result>((resolve, reject) => {
    const transaction = database.transaction(name, mode);
    const answer = work(transaction.objectStore(name));
    transaction.oncomplete = () => resolve(answer.result);
    transaction.onabort = () => reject(transaction.error ?? new Error('The browser ended the transaction'));
  });
};
