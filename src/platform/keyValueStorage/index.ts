import AsyncStorage from '@react-native-async-storage/async-storage';

import { inTurn, readInBatches } from './shared';
import type { Batch, KeyValueStorage } from './types';

/**
 * iOS writes a single value atomically, but not several. A batch is therefore saved as one value first, and
 * applied again by the next operation if it was interrupted.
 */
const JOURNAL = '@journal';

const apply = async (batch: Batch) => {
  const changes = Object.entries(batch);
  const values = changes.filter((change): change is [string, string] => change[1] !== null);
  const removals = changes.filter(([, value]) => value === null).map(([key]) => key);
  if (values.length > 0) await AsyncStorage.multiSet(values);
  if (removals.length > 0) await AsyncStorage.multiRemove(removals);
};

const finishJournal = async (batch: Batch) => {
  await apply(batch);
  await AsyncStorage.removeItem(JOURNAL);
};

const recover = async () => {
  const journal = await AsyncStorage.getItem(JOURNAL);
  if (journal) await finishJournal(JSON.parse(journal));
};

/** The batch that still can't be applied, such as on a full disk. Reads include it; writes fail until it is applied. */
const readUnapplied = async (): Promise<Batch> => {
  try {
    await recover();
    return {};
  } catch {
    return JSON.parse((await AsyncStorage.getItem(JOURNAL)) ?? '{}');
  }
};

const reading = <Result>(read: (unapplied: Batch) => Promise<Result>) =>
  inTurn(async () => read(await readUnapplied()));

const writing = (write: () => Promise<void>) => inTurn(() => recover().then(write));

const write = async (batch: Batch) => {
  if (Object.keys(batch).length <= 1) return apply(batch);
  await AsyncStorage.setItem(JOURNAL, JSON.stringify(batch));
  await finishJournal(batch);
};

const listKeys = async (unapplied: Batch) => {
  const keys = new Set([...(await AsyncStorage.getAllKeys()), ...Object.keys(unapplied)]);
  return [...keys].filter(key => key !== JOURNAL && unapplied[key] !== null);
};

const readAll = async (prefix: string, unapplied: Batch) => {
  const keys = (await listKeys(unapplied)).filter(key => key.startsWith(prefix));
  const rows = await readInBatches(keys, batch => AsyncStorage.multiGet(batch));
  const entries = rows.map(([key, value]) => [key, unapplied[key] ?? value] as const);
  return new Map(entries.filter((entry): entry is [string, string] => entry[1] !== null));
};

export const keyValueStorage: KeyValueStorage = {
  getItem: key =>
    reading(async unapplied => {
      const value = unapplied[key];
      return value === undefined ? AsyncStorage.getItem(key) : value;
    }),
  setItem: (key, value) => writing(() => AsyncStorage.setItem(key, value)),
  readAll: prefix => reading(unapplied => readAll(prefix, unapplied)),
  writeBatch: batch => writing(() => write(batch)),
  keys: () => reading(listKeys),
};
