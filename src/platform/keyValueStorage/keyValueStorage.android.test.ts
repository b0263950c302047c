import AsyncStorage from '@react-native-async-storage/async-storage';

import { keyValueStorage } from './index';

const mockRows = new Map<string, string>();

/** Like Android's storage, this mock writes rows of any size but can't read large ones. */
jest.mock('@react-native-async-storage/async-storage', () => {
  const read = (key: string): string | null => {
    const value = mockRows.get(key) ?? null;
    if (value !== null && Buffer.byteLength(value) > 2_000_000) {
      throw new Error('Row too big to fit into CursorWindow requiredPos=0, totalRows=1');
    }
    if (value !== null && !value.isWellFormed()) throw new Error('Half a character cannot be stored');
    return value;
  };
  return {
    __esModule: true,
    default: {
      getItem: async (key: string) => read(key),
      multiGet: async (keys: string[]) => keys.map(key => [key, read(key)]).reverse(),
      multiSet: async (pairs: [string, string][]) =>
        pairs.forEach(([key, value]) => mockRows.set(key, value)),
      multiRemove: async (keys: string[]) => keys.forEach(key => mockRows.delete(key)),
      getAllKeys: async () => [...mockRows.keys()],
    },
  };
});

beforeEach(() => mockRows.clear());

const large = `a${'😀漢'.repeat(900_000)}`;

it('round-trips a value larger than a row', async () => {
  await keyValueStorage.setItem('root', large);
  expect((await keyValueStorage.getItem('root')) === large).toBe(true);
  expect(await keyValueStorage.keys()).toEqual(['root']);
});

it('leaves no chunks behind when a large value is replaced or removed', async () => {
  await keyValueStorage.setItem('root', large);
  await keyValueStorage.setItem('root', 'small');
  expect([...mockRows]).toEqual([['root', 'small']]);

  await keyValueStorage.setItem('root', large);
  await keyValueStorage.writeBatch({ root: null });
  expect(mockRows.size).toBe(0);
  expect(await keyValueStorage.getItem('root')).toBeNull();
});

it('reads one value or the other while a large one is being replaced', async () => {
  await keyValueStorage.setItem('root', large);
  const [before, , after] = await Promise.all([
    keyValueStorage.getItem('root'),
    keyValueStorage.setItem('root', `${large}!`),
    keyValueStorage.getItem('root'),
  ]);
  expect(before === large && after === `${large}!`).toBe(true);
});

it('recovers from an oversized row written by an earlier version', async () => {
  mockRows.set('root', large);
  expect(await keyValueStorage.getItem('root')).toBeNull();
  await keyValueStorage.setItem('root', 'new');
  expect(await keyValueStorage.getItem('root')).toBe('new');
});

it('applies the removals of a batch in the same transaction as its writes', async () => {
  await keyValueStorage.writeBatch({ 'root/a': 'old', 'root/b': 'old', other: 'x' });
  jest.spyOn(AsyncStorage, 'multiRemove').mockRejectedValueOnce(new Error('Killed'));
  await expect(keyValueStorage.writeBatch({ 'root/a': 'new', 'root/b': null })).rejects.toThrow();
  mockRows.set('root/oversized', large);
  expect([...(await keyValueStorage.readAll('root/'))]).toEqual([['root/a', 'new']]);
});
