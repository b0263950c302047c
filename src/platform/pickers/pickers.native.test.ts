import { copyFile } from '@dr.pogodin/react-native-fs';
import { getDocumentAsync } from 'expo-document-picker';
import { Paths } from 'expo-file-system';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { Platform } from 'react-native';

import { files } from '#/platform/files';
import { pickers } from '.';

jest.mock('@dr.pogodin/react-native-fs', () => ({ mkdir: jest.fn(), copyFile: jest.fn() }));
jest.mock('expo-document-picker', () => ({ getDocumentAsync: jest.fn() }));
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual('expo-image-picker'),
  launchImageLibraryAsync: jest.fn(),
}));

const isAndroid = Platform.OS === 'android';

it('copies a document into the cache, on Android off the UI thread', async () => {
  const details = { name: '../Plan 1.PDF', size: 3 };
  const source = isAndroid ? 'content://provider/document/7' : `${Paths.cache.uri}DocumentPicker/7.PDF`;
  jest.mocked(getDocumentAsync).mockImplementation(async ({ copyToCacheDirectory = true } = {}) => {
    if (copyToCacheDirectory === isAndroid) throw new Error('The UI is blocked, or there is no copy');
    const asset = { ...details, uri: source, mimeType: 'application/pdf', lastModified: 0 };
    return { canceled: false, assets: [asset] };
  });
  jest.mocked(copyFile).mockImplementation((from, into) => files.writeText(into, `copy of ${from}`));

  const document = await pickers.pickDocument();
  const uri = expect.stringMatching(/^file:.*\/cache\/DocumentPicker\/\d+\.PDF$/);
  expect(document).toEqual({ ...details, uri, type: 'application/pdf' });
  if (isAndroid) expect(await files.readText(document?.uri ?? '')).toBe(`copy of ${source}`);
});

it('converts HEIC photos', async () => {
  const uri = `${Paths.cache.uri}photo.jpeg`;
  jest.mocked(launchImageLibraryAsync).mockImplementation(async (options = {}) => {
    const { quality = 1, preferredAssetRepresentationMode } = options;
    const isConverted = isAndroid ? quality < 1 : preferredAssetRepresentationMode === 'compatible';
    await files.writeText(uri, isConverted ? 'JPEG' : 'HEIC');
    return { canceled: false, assets: [{ uri, width: 1, height: 1 }] };
  });
  await pickers.pickMedia({ mediaType: 'mixed' });
  expect(await files.readText(uri)).toBe('JPEG');
});
