import AsyncStorage from '@react-native-async-storage/async-storage';

import { inTurn } from './shared';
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

const afterRecovery = <Result>(work: () => Promise<Result>) =>
  inTurn(async () => {
    const journal = await AsyncStorage.getItem(JOURNAL);
    if (journal) await finishJournal(JSON.parse(journal));
    return work();
  });

const write = async (batch: Batch) => {
  if (Object.keys(batch).length <= 1) return apply(batch);
  await AsyncStorage.setItem(JOURNAL, JSON.stringify(batch));
  await finishJournal(batch);
};

const readAll = async (prefix: string) => {
  const keys = (await AsyncStorage.getAllKeys()).filter(key => key.startsWith(prefix));
  const rows = keys.length > 0 ? await AsyncStorage.multiGet(keys) : [];
  return new Map(rows.filter((row): row is [string, string] => row[1] !== null));
};

export const keyValueStorage: KeyValueStorage = {
  getItem: key => afterRecovery(() => AsyncStorage.getItem(key)),
  setItem: (key, value) => afterRecovery(() => AsyncStorage.setItem(key, value)),
  readAll: prefix => afterRecovery(() => readAll(prefix)),
  writeBatch: batch => afterRecovery(() => write(batch)),
  keys: () => afterRecovery(async () => [...(await AsyncStorage.getAllKeys())]),
};
