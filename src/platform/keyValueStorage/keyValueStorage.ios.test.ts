import AsyncStorage from '@react-native-async-storage/async-storage';

import { keyValueStorage } from './index';

it('completes an interrupted batch before the next read', async () => {
  await keyValueStorage.writeBatch({ 'root/a': 'old', 'root/b': 'old', other: 'x' });
  jest.mocked(AsyncStorage.multiRemove).mockRejectedValueOnce(new Error('Killed'));
  await expect(keyValueStorage.writeBatch({ 'root/a': 'new', 'root/b': null })).rejects.toThrow();
  expect([...(await keyValueStorage.readAll('root/'))]).toEqual([['root/a', 'new']]);
  expect(await AsyncStorage.getAllKeys()).toEqual(['root/a', 'other']);
});

it('reads a batch that a full disk keeps from being applied, and applies it before the next write', async () => {
  await keyValueStorage.writeBatch({ 'root/a': 'old', 'root/b': 'old', other: 'x' });
  const multiSet = jest.mocked(AsyncStorage.multiSet);
  const store = multiSet.getMockImplementation();
  multiSet.mockImplementation(async pairs => {
    if (pairs[0]?.[0] !== '@journal') throw new Error('The disk is full');
    await store?.(pairs);
  });
  await expect(
    keyValueStorage.writeBatch({ 'root/a': 'new', 'root/b': null, 'root/c': 'new' }),
  ).rejects.toThrow();
  const [a, c] = [
    ['root/a', 'new'],
    ['root/c', 'new'],
  ];
  expect([...(await keyValueStorage.readAll('root/'))]).toEqual([a, c]);
  expect(await keyValueStorage.getItem('root/b')).toBeNull();
  expect(await keyValueStorage.keys()).toEqual(['root/a', 'other', 'root/c']);
  await expect(keyValueStorage.setItem('root/a', 'newest')).rejects.toThrow('full');

  multiSet.mockImplementation(store);
  await keyValueStorage.setItem('root/a', 'newest');
  expect([...(await keyValueStorage.readAll('root/'))]).toEqual([['root/a', 'newest'], c]);
});

it('reads many values a few at a time', async () => {
  const batch = Object.fromEntries(Array.from({ length: 450 }, (_, index) => [`many/${index}`, `${index}`]));
  await keyValueStorage.writeBatch(batch);
  const multiGet = jest.mocked(AsyncStorage.multiGet).mockClear();
  expect(Object.fromEntries(await keyValueStorage.readAll('many/'))).toEqual(batch);
  expect(Math.max(...multiGet.mock.calls.map(([keys]) => keys.length))).toBe(200);
});
