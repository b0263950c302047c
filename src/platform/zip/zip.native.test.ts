import { Platform } from 'react-native';
import { unzip } from 'react-native-zip-archive';

import { files } from '#/platform/files';
import { zip } from '.';

jest.mock('react-native-zip-archive', () => ({
  // The archive's name lists its entries.
  listContents: async (archive: string) => archive.split('|').map(path => ({ path })),
  unzip: jest.fn(),
}));

const isAndroid = Platform.OS === 'android';

it.each([
  ['a\\..\\..\\index.js', 'leaves its folder'],
  ['media/|media\\', 'holds no files'],
])('unpacks nothing of %s, which %s', async (archive, reason) => {
  jest.mocked(unzip).mockClear();
  await expect(zip.unzip(archive, '/scorm/1')).rejects.toThrow(reason);
  expect(unzip).not.toHaveBeenCalled();
});

it.each([
  ['leçon.html', 'UTF-8'],
  ['le\uFFFDon.html', isAndroid ? 'IBM437' : 'UTF-8'],
])('unpacks the entry %s as %s', async (name, charset) => {
  await zip.unzip(name, '/scorm/1');
  expect(unzip).toHaveBeenLastCalledWith(name, '/scorm/1', charset);
});

it('on Android, gives files with decomposed names a copy with the composed one', async () => {
  jest.spyOn(files, 'exists').mockImplementation(async uri => !uri.endsWith('link'));
  const makeDirectory = jest.spyOn(files, 'makeDirectory').mockResolvedValue();
  const copy = jest.spyOn(files, 'copy').mockResolvedValue();
  const names = ['été 1/', 'été 1/100%.html', 'été.link', 'index.html', 'à.html'];
  await zip.unzip([...names.map(name => name.normalize('NFD')), 'à.html'].join('|'), '/scorm/1');
  const directory = 'file:///scorm/1/%C3%A9t%C3%A9%201';
  expect(makeDirectory.mock.calls).toEqual(isAndroid ? [[directory]] : []);
  expect(copy.mock.calls).toEqual(
    isAndroid ? [['file:///scorm/1/e%CC%81te%CC%81%201/100%25.html', `${directory}/100%25.html`]] : [],
  );
});
