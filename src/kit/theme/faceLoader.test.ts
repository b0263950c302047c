import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

import { files } from '#/platform/files';

import { loadFace } from './faceLoader';

jest.mock('expo-font', () => ({ loadAsync: jest.fn() }));

it('downloads a font again after an invalid file', async () => {
  const uri = 'https://static.example/fonts/lato/lato-bold.ttf';
  const asset = Asset.fromURI(uri);
  asset.localUri = 'file:///caches/lato-bold.ttf';
  asset.downloaded = true;
  const remove = jest.spyOn(files, 'remove').mockResolvedValue();
  jest.mocked(loadAsync).mockRejectedValue(new Error('not a font'));

  await expect(loadFace('lato-font-bold', uri)).rejects.toThrow('not a font');
  expect(remove).toHaveBeenCalledWith('file:///caches/lato-bold.ttf');
  expect(asset.downloaded).toBe(false);
});
