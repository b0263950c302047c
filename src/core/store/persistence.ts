import { createAction, type Store, type UnknownAction } from '@reduxjs/toolkit';

import { appState } from '#/platform/appState';
import { keyValueStorage } from '#/platform/keyValueStorage';
import { secureStorage } from '#/platform/secureStorage';

type State = Record<string, unknown>;
type Slice = Record<string, unknown>;

const KEY = 'root';
const COMBINED_RECORD_KEY = 'persist:root';
const SECRETS_KEY = 'root.authentication';
const SECRET_SLICE = 'authentication';
const SECRET_FIELDS = ['accessToken', 'refreshToken'];
const WRITE_DELAY = 200;

const entryOf = (slice: string) => `${KEY}/${slice}`;

const isRecord = (value: unknown): value is Slice => typeof value === 'object' && value !== null;

export const storeRestored = createAction('store/restored', (slices: State) => ({ payload: { slices } }));

const parse = (name: string, text: string | null): unknown => {
  if (text === null) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    console.warn(`The stored slice ${name} cannot be read`, error);
    return undefined;
  }
};

const splitSecrets = (slice: Slice) => {
  const open = { ...slice };
  const secrets: Slice = {};
  for (const field of SECRET_FIELDS) {
    secrets[field] = slice[field] ?? null;
    delete open[field];
  }
  return { open, secrets };
};

/** Earlier versions stored all slices as JSON strings in one entry. */
const readCombinedRecord = async (names: readonly string[]): Promise<State> => {
  const record = parse(COMBINED_RECORD_KEY, await keyValueStorage.getItem(COMBINED_RECORD_KEY));
  if (!isRecord(record)) return {};
  const slices: State = {};
  for (const name of names) {
    const text = record[name];
    const value = typeof text === 'string' ? parse(name, text) : undefined;
    if (value !== undefined) slices[name] = value;
  }
  return slices;
};

const readSlices = async (names: readonly string[]): Promise<State> => {
  const texts = await Promise.all(names.map(name => keyValueStorage.getItem(entryOf(name))));
  const slices: State = {};
  names.forEach((name, index) => {
    const value = parse(name, texts[index] ?? null);
    if (value !== undefined) slices[name] = value;
  });
  return slices;
};

/** If the tokens are unreadable, or missing after a backup restore, the user is signed out. */
const readSecrets = async (): Promise<Slice> => {
  try {
    const secrets: unknown = JSON.parse((await secureStorage.getItem(SECRETS_KEY)) ?? '{}');
    return isRecord(secrets) ? secrets : {};
  } catch (error) {
    console.warn('The tokens cannot be read', error);
    return {};
  }
};

const withSecrets = async (slices: State): Promise<State> => {
  const open = slices[SECRET_SLICE];
  if (!isRecord(open)) {
    // Secure storage can survive an uninstall; discard those orphaned tokens.
    await secureStorage.removeItem(SECRETS_KEY);
    return slices;
  }
  return { ...slices, [SECRET_SLICE]: { ...splitSecrets(open).secrets, ...open, ...(await readSecrets()) } };
};

const holdsSecrets = (slice: unknown) => isRecord(slice) && SECRET_FIELDS.some(field => field in slice);

const isSignedIn = ({ [SECRET_SLICE]: slice }: State) => isRecord(slice) && Boolean(slice.accessToken);

const writeSlice = async (name: string, slice: unknown) => {
  if (name !== SECRET_SLICE || !isRecord(slice)) {
    await keyValueStorage.setItem(entryOf(name), JSON.stringify(slice));
    return;
  }
  const { open, secrets } = splitSecrets(slice);
  const writeOpen = () => keyValueStorage.setItem(entryOf(name), JSON.stringify(open));
  const writeSecrets = () => secureStorage.setItem(SECRETS_KEY, JSON.stringify(secrets));
  // Ordered so that an interruption leaves the user signed out, never with tokens but no company.
  const steps = secrets.accessToken ? [writeOpen, writeSecrets] : [writeSecrets, writeOpen];
  for (const step of steps) await step();
};

export type Persistor = ReturnType<typeof createPersistor>;

/** Persists the given slices. Each has its own storage entry, so a change rewrites only that slice. */
export const createPersistor = (store: Store<State, UnknownAction>, names: readonly string[]) => {
  let written: State = {};
  let mayWrite = false;
  let isRestored = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();
  const waiting = new Set<() => void>();

  const writeChanges = async () => {
    const state = store.getState();
    // After a failed read, don't overwrite storage (it may be readable next launch) unless someone signs in.
    mayWrite ||= isSignedIn(state);
    if (!mayWrite) return;
    for (const name of names) {
      if (state[name] === written[name]) continue;
      const before = written[name];
      written[name] = state[name];
      try {
        await writeSlice(name, state[name]);
      } catch (error) {
        written[name] = before;
        console.warn(`The slice ${name} could not be stored`, error);
      }
    }
  };

  /** Writes all pending changes immediately. */
  const flush = (): Promise<void> => {
    clearTimeout(timer);
    timer = undefined;
    if (isRestored) writing = writing.then(writeChanges);
    return writing;
  };

  const restore = async () => {
    const stored = await readSlices(names);
    const combined = await readCombinedRecord(names);
    const slices = await withSecrets({ ...combined, ...stored });
    mayWrite = true;
    store.dispatch(storeRestored(slices));
    written = { ...store.getState() };
    isRestored = true;

    if (holdsSecrets(stored[SECRET_SLICE])) written[SECRET_SLICE] = undefined;
    if (Object.keys(combined).length > 0) {
      written = {};
      await flush();
      // Keep the legacy record until every slice has its own entry.
      if (names.every(name => written[name] !== undefined)) {
        await keyValueStorage.removeItem(COMBINED_RECORD_KEY);
      }
    }
  };

  const scheduleWrite = () => {
    const state = store.getState();
    if (timer === undefined && names.some(name => state[name] !== written[name])) {
      timer = setTimeout(flush, WRITE_DELAY);
    }
  };

  const restored = restore()
    .catch(error => console.warn('The stored state could not be restored', error))
    .then(() => {
      isRestored = true;
      scheduleWrite();
      store.subscribe(scheduleWrite);
      appState.subscribe(current => {
        if (current !== 'active') void flush();
      });
      waiting.forEach(listener => listener());
      waiting.clear();
    });

  return {
    flush,
    restored,
    isRestored: () => isRestored,
    /** Calls the listener once the slices are rehydrated. */
    onRestored: (listener: () => void) => {
      waiting.add(listener);
      return () => {
        waiting.delete(listener);
      };
    },
  };
};
