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

it('copies files to the paths that links use, but none onto itself', async () => {
  jest.spyOn(files, 'exists').mockImplementation(async uri => !uri.endsWith('link'));
  const makeDirectory = jest.spyOn(files, 'makeDirectory').mockResolvedValue();
  const copy = jest.spyOn(files, 'copy').mockResolvedValue();
  const fromMac = ['été 1/', 'été 1/100%.html', 'été.link', 'index.html', './start.html', 'à.html'];
  const names = [...fromMac.map(name => name.normalize('NFD')), 'à.html', 'media\\', 'media\\a b.html'];
  // iOS reads a name in code page 437 as Latin-1.
  if (!isAndroid) names.push('\x82t\x82.html');
  await zip.unzip(names.join('|'), '/scorm/1');

  const root = 'file:///scorm/1';
  const copies = isAndroid
    ? [[`${root}/e%CC%81te%CC%81%201/100%25.html`, `${root}/%C3%A9t%C3%A9%201/100%25.html`]]
    : [
        [`${root}/media%5Ca%20b.html`, `${root}/media/a%20b.html`],
        [`${root}/%C2%82t%C2%82.html`, `${root}/%C3%A9t%C3%A9.html`],
      ];
  expect(copy.mock.calls).toEqual(copies);
  const directories = isAndroid ? [`${root}/%C3%A9t%C3%A9%201`] : [`${root}/media`, root];
  expect(makeDirectory.mock.calls.flat()).toEqual(directories);
});
