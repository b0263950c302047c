import AsyncStorage from '@react-native-async-storage/async-storage';

import { keyValueStorage } from './index';

it('completes an interrupted batch before the next read', async () => {
  await keyValueStorage.writeBatch({ 'root/a': 'old', 'root/b': 'old', other: 'x' });
  jest.mocked(AsyncStorage.multiRemove).mockRejectedValueOnce(new Error('Killed'));
  await expect(keyValueStorage.writeBatch({ 'root/a': 'new', 'root/b': null })).rejects.toThrow();
  expect([...(await keyValueStorage.readAll('root/'))]).toEqual([['root/a', 'new']]);
  expect(await AsyncStorage.getAllKeys()).toEqual(['root/a', 'other']);
});
