import AsyncStorage from '@react-native-async-storage/async-storage';

import type { KeyValueStorage } from './types';

/**
 * Android can't read rows over 2 MB, so larger values are split across rows. The value's own row then holds a
 * marker and the chunk count. A character takes up to three bytes.
 */
const PART_LENGTH = 500_000;
const MARK = '@parts:';

const partKeys = (key: string, from: number, to: number) =>
  Array.from({ length: Math.max(to - from, 0) }, (_, index) => `${MARK}${from + index}:${key}`);

/** Never splits a surrogate pair: neither half could be stored. */
const splitValue = (value: string) => {
  const parts: string[] = [];
  for (let start = 0, end; start < value.length; start = end) {
    end = start + PART_LENGTH;
    if (end < value.length && /[\uD800-\uDBFF]/.test(value.charAt(end - 1))) end -= 1;
    parts.push(value.slice(start, end));
  }
  return parts;
};

const getRow = async (key: string) => {
  try {
    return await AsyncStorage.getItem(key);
  } catch (error) {
    // An oversized row written by an earlier version can't be recovered.
    if (error instanceof Error && error.message.includes('CursorWindow')) return null;
    throw error;
  }
};

const partCounts = new Map<string, number>();

const rememberParts = (key: string, row: string | null) => {
  const count = row?.startsWith(MARK) ? Number(row.slice(MARK.length)) : 0;
  partCounts.set(key, count);
  return count;
};

const countParts = async (key: string) => partCounts.get(key) ?? rememberParts(key, await getRow(key));

const read = async (key: string) => {
  const row = await getRow(key);
  const keys = partKeys(key, 0, rememberParts(key, row));
  if (keys.length === 0) return row;
  const parts = new Map(await AsyncStorage.multiGet(keys));
  return keys.map(part => parts.get(part) ?? '').join('');
};

const write = async (key: string, value: string) => {
  const formerCount = await countParts(key);
  const isWhole = value.length <= PART_LENGTH && !value.startsWith(MARK);
  const parts = isWhole ? [] : splitValue(value);
  const row = isWhole ? value : `${MARK}${parts.length}`;
  const rows = partKeys(key, 0, parts.length).map((part, index): [string, string] => [
    part,
    parts[index] ?? '',
  ]);
  // One transaction, so old and new chunks never mix.
  await AsyncStorage.multiSet([...rows, [key, row]]);
  rememberParts(key, row);
  await AsyncStorage.multiRemove(partKeys(key, parts.length, formerCount));
};

const remove = async (key: string) => {
  await AsyncStorage.multiRemove([key, ...partKeys(key, 0, await countParts(key))]);
  partCounts.delete(key);
};

let last: Promise<unknown> = Promise.resolve();

/** Reads and writes take several steps and must not interleave. */
const inTurn = <Result>(work: () => Promise<Result>): Promise<Result> => {
  const result = last.then(work);
  last = result.catch(() => {});
  return result;
};

export const keyValueStorage: KeyValueStorage = {
  getItem: key => inTurn(() => read(key)),
  setItem: (key, value) => inTurn(() => write(key, value)),
  removeItem: key => inTurn(() => remove(key)),
  keys: async () => (await AsyncStorage.getAllKeys()).filter(key => !key.startsWith(MARK)),
};
