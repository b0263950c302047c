import { createAction, type Store, type UnknownAction } from '@reduxjs/toolkit';

import { isRecord } from '#/core/records';
import { CrashReporter } from '#/core/services/CrashReporter';
import { readSecrets, removeSecrets, writeSecrets } from '#/core/store/storedSecrets';
import { type PersistenceConfig, readSlices, type State, writeSlices } from '#/core/store/storedSlices';
import { appState } from '#/platform/appState';

const WRITE_DELAY = 200;
const FIRST_RETRY_DELAY = 1000;
const LONGEST_RETRY_DELAY = 30_000;

export const storeRestored = createAction('store/restored', (slices: State) => ({ payload: { slices } }));

const isSignedIn = ({ authentication }: State) => isRecord(authentication) && !!authentication.accessToken;
const hasCompany = ({ authentication }: State) => isRecord(authentication) && !!authentication.subdomain;
const queueLength = ({ offlineQueue }: State) =>
  isRecord(offlineQueue) && Array.isArray(offlineQueue.queue) ? offlineQueue.queue.length : 0;

/** Merges stored data into a slice, so that fields added by a later version keep their initial value. */
const overlay = (slice: unknown, stored: unknown) => {
  if (!isRecord(slice)) return stored ?? slice;
  return isRecord(stored) ? { ...slice, ...stored } : slice;
};

const readStoredState = async (config: PersistenceConfig, getState: () => State) => {
  const { slices, isOutdated } = await readSlices(config);
  let areTokensReadable = true;
  // Secrets without a company are left over from a sign-out or an uninstalled app.
  for (const name of hasCompany(slices) ? Object.keys(config.secrets) : []) {
    const secrets = await readSecrets(name);
    if (!secrets && name === 'authentication') areTokensReadable = false;
    if (secrets && Object.keys(secrets).length > 0) slices[name] = overlay(slices[name], secrets);
  }
  for (const name of Object.keys(slices)) slices[name] = overlay(getState()[name], slices[name]);
  return { slices, isOutdated, areTokensReadable };
};

/** What a storage holds. `session` counts sign-ins and sign-outs. */
type Stored = { session: number; state: State };

/** `outdatedSession` is the session whose slices are stored in an earlier format. */
type Storages = { slices?: Stored; secrets?: Stored; outdatedSession?: number };

/**
 * Returns a function that brings both storages up to date. They cannot be written atomically, so the order
 * makes sure that stored tokens are never paired with another session's slices, wherever it is interrupted.
 */
const createWriter = (config: PersistenceConfig, stored: Storages) =>
  async function write(current: Stored) {
    const { session, state } = current;
    const ofSession = (part?: Stored) => (part?.session === session ? part.state : undefined);
    const saveSlices = async () => {
      await writeSlices(config, ofSession(stored.slices), state);
      stored.slices = current;
    };
    const removeFormerSecrets = async () => {
      if (ofSession(stored.secrets)) return;
      await removeSecrets(config);
      stored.secrets = { session, state: {} };
    };
    const saveSecrets = async () => {
      await writeSecrets(config, ofSession(stored.secrets) ?? {}, state);
      stored.secrets = current;
    };

    if (!hasCompany(state)) {
      // Either step alone signs out, so both are tried.
      await saveSlices().finally(removeFormerSecrets);
    } else if (ofSession(stored.slices) && ofSession(stored.secrets)) {
      await saveSecrets().finally(saveSlices);
    } else if (stored.outdatedSession === session && ofSession(stored.secrets)) {
      // Slices in an earlier format may hold the only copy of the tokens.
      await saveSecrets();
      await saveSlices();
    } else {
      await removeFormerSecrets();
      await saveSlices();
      await saveSecrets();
    }
  };

export type Persistor = ReturnType<typeof createPersistor>;

/** Restores the configured slices, then writes them back as they change. */
export const createPersistor = (store: Store<State, UnknownAction>, config: PersistenceConfig) => {
  let write: ReturnType<typeof createWriter> | undefined;
  let session = 0;
  let seen = store.getState();
  let failures = 0;
  let isRestored = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();
  const waiting = new Set<() => void>();

  const tryToWrite = async () => {
    const state = store.getState();
    // A read failure may be temporary, so the storage is not overwritten until somebody signs in.
    if (!write && isSignedIn(state)) write = createWriter(config, {});
    try {
      await write?.({ session, state });
      failures = 0;
    } catch (error) {
      console.warn('The state could not be stored', error);
      if (failures === 0) CrashReporter.captureException(error);
      timer ??= setTimeout(flush, Math.min(FIRST_RETRY_DELAY * 2 ** failures, LONGEST_RETRY_DELAY));
      failures += 1;
    }
  };

  /** Writes all pending changes now. Resolves after one try; a failed write is retried later. */
  const flush = (): Promise<void> => {
    clearTimeout(timer);
    timer = undefined;
    if (isRestored) writing = writing.then(tryToWrite);
    return writing;
  };

  const onChange = () => {
    const [before, state] = [seen, store.getState()];
    seen = state;
    const isNewSession = isSignedIn(state) !== isSignedIn(before);
    if (isNewSession) session += 1;
    // Android pauses timers in the background, where it may also end the app.
    const isInBackground = appState.current() === 'background';
    if (isInBackground || isNewSession || queueLength(state) > queueLength(before)) void flush();
    else if (config.slices.some(name => state[name] !== before[name]))
      timer ??= setTimeout(flush, WRITE_DELAY);
  };

  const restore = async () => {
    const { slices, isOutdated, areTokensReadable } = await readStoredState(config, store.getState);
    store.dispatch(storeRestored(slices));
    if (!areTokensReadable) return;
    const current = { session, state: store.getState() };
    const secrets = isOutdated ? { session, state: {} } : current;
    write = createWriter(config, {
      ...(isOutdated ? { outdatedSession: session } : { slices: current }),
      secrets: hasCompany(slices) ? secrets : undefined,
    });
  };

  const restored = restore()
    .catch(error => console.warn('The stored state could not be restored', error))
    .then(() => {
      isRestored = true;
      seen = store.getState();
      store.subscribe(onChange);
      appState.subscribe(current => {
        if (current !== 'active') void flush();
      });
      waiting.forEach(listener => listener());
      waiting.clear();
      // Rewrites earlier formats and removes leftover secrets.
      return flush();
    });

  return {
    flush,
    restored,
    isRestored: () => isRestored,
    /** Calls the listener once the store is rehydrated. */
    onRestored: (listener: () => void) => {
      waiting.add(listener);
      return () => {
        waiting.delete(listener);
      };
    },
  };
};
