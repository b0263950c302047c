import { Platform } from 'react-native';
import { unzip } from 'react-native-zip-archive';

import { zip } from '.';

jest.mock('react-native-zip-archive', () => ({
  // The archive has one entry, with the archive's own name.
  listContents: async (path: string) => [{ path }],
  unzip: jest.fn(),
}));

it('unpacks nothing if an entry leaves its folder', async () => {
  jest.mocked(unzip).mockClear();
  await expect(zip.unzip('a\\..\\..\\index.js', '/scorm/1')).rejects.toThrow('leaves its folder');
  expect(unzip).not.toHaveBeenCalled();
});

it.each([
  ['leçon.html', 'UTF-8'],
  ['le\uFFFDon.html', Platform.OS === 'android' ? 'IBM437' : 'UTF-8'],
])('unpacks the entry %s as %s', async (name, charset) => {
  await zip.unzip(name, '/scorm/1');
  expect(unzip).toHaveBeenLastCalledWith(name, '/scorm/1', charset);
});
