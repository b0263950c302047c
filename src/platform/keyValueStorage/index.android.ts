import AsyncStorage from '@react-native-async-storage/async-storage';

import { inTurn, readInBatches } from './shared';
import type { Batch, KeyValueStorage } from './types';

/**
 * Android can't read rows over 2 MB, so larger values are split across rows. The value's own row then holds a
 * marker and the chunk count. A character takes up to three bytes.
 */
const PART_LENGTH = 500_000;
const MARK = '@parts:';

/** A tombstone: marks a removed value until its row is deleted, because only writes can share a transaction. */
const REMOVED = `${MARK}0`;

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

const toValue = async (key: string, row: string | null) => {
  const keys = partKeys(key, 0, rememberParts(key, row));
  if (keys.length === 0) return row === REMOVED ? null : row;
  const parts = new Map(await AsyncStorage.multiGet(keys));
  return keys.map(part => parts.get(part) ?? '').join('');
};

const listKeys = async () => (await AsyncStorage.getAllKeys()).filter(key => !key.startsWith(MARK));

type Row = readonly [string, string | null];

const getRows = (keys: string[]) =>
  readInBatches<Row>(keys, async batch => {
    try {
      return await AsyncStorage.multiGet(batch);
    } catch {
      // One oversized row fails the whole query.
      return Promise.all(batch.map(async key => [key, await getRow(key)] as const));
    }
  });

const readAll = async (prefix: string) => {
  const entries = new Map<string, string>();
  for (const [key, row] of await getRows((await listKeys()).filter(key => key.startsWith(prefix)))) {
    const value = await toValue(key, row);
    if (value !== null) entries.set(key, value);
  }
  return entries;
};

const write = async (batch: Batch) => {
  const uncounted = Object.keys(batch).filter(key => !partCounts.has(key));
  for (const [key, row] of await getRows(uncounted)) rememberParts(key, row);

  const rows: [string, string][] = [];
  const obsolete: string[] = [];
  for (const [key, value] of Object.entries(batch)) {
    const isWhole = value !== null && value.length <= PART_LENGTH && !value.startsWith(MARK);
    const parts = isWhole ? [] : splitValue(value ?? '');
    partKeys(key, 0, parts.length).forEach((part, index) => rows.push([part, parts[index] ?? '']));
    rows.push([key, isWhole ? value : `${MARK}${parts.length}`]);
    obsolete.push(...partKeys(key, parts.length, partCounts.get(key) ?? 0), ...(value === null ? [key] : []));
  }
  // `multiSet` is one transaction.
  if (rows.length > 0) await AsyncStorage.multiSet(rows);
  for (const [key, row] of rows) if (key in batch) rememberParts(key, row);
  if (obsolete.length > 0) await AsyncStorage.multiRemove(obsolete);
};

export const keyValueStorage: KeyValueStorage = {
  getItem: key => inTurn(async () => toValue(key, await getRow(key))),
  setItem: (key, value) => inTurn(() => write({ [key]: value })),
  readAll: prefix => inTurn(() => readAll(prefix)),
  writeBatch: batch => inTurn(() => write(batch)),
  keys: () => inTurn(listKeys),
};
