import { readFile } from 'node:fs/promises';

import { envSettings, getEnvSettings } from '#/core/config/envSettings';
import { settings } from '#/core/config/settings';
import { files } from '#/platform/files';

import { startTestSandbox } from '../../../tests/unit/sandbox';
import { type BoxFileInfo, BoxFileService } from './BoxFileService';
import { permissions } from './Permissions';

const platform = startTestSandbox();
const localUri = `${files.documentDirectory}document`;

let warn: jest.SpyInstance;

beforeEach(() => {
  jest.replaceProperty(settings, 'documentServiceUrl', `${getEnvSettings('production', 'aws').MW_URL}/box`);
  warn = jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(files, 'download').mockImplementation(async (url, uri, options) => {
    const reply = await fetch(url, options);
    await files.writeBytes(uri, new Uint8Array(await reply.arrayBuffer()));
    return { status: reply.status, headers: {} };
  });
});
afterEach(async () => {
  jest.restoreAllMocks();
  await files.remove(localUri);
});

const chooseOf = async (id: number) => {
  const info = await BoxFileService.getFileInfo(id);
  return info && BoxFileService.getOfflineFileToDownload(info);
};

describe('with the service', () => {
  it.each([
    [9001, 'pdf', 'document', 'boot-fitting-guide', 'pdf'],
    [9002, 'docx', 'document', 'boot-fitting-guide', 'pdf'],
    [9003, 'png', 'image', 'store-plan', 'jpg'],
    [9006, 'docx', 'document', 'boot-fitting-guide', 'txt'],
  ])('picks the file %s (%s) for offline use', async (id, original, fileType, name, fileExtension) => {
    const choice = await chooseOf(id);
    if (!choice) throw new Error('There is nothing to download');
    expect(choice).toMatchObject({ fileType, fileExtension, originalFileExtension: original });

    const isServed = async (url: string | undefined, extension: string) => {
      expect(await BoxFileService.downloadBoxFile(url ?? '', localUri)).toBe(true);
      const stored = await readFile(`sandbox/storage/documents/${name}.${extension}`);
      return stored.equals(await files.readBytes(localUri));
    };
    expect(await isServed(choice.fileUrl, fileExtension)).toBe(true);
    expect(await isServed(choice.originalFileUrl, original)).toBe(true);
  });

  it('returns no file until a rendition is ready', async () => {
    expect(await chooseOf(9007)).toBe(false);
  });

  it('returns an embed URL that needs no token', async () => {
    const link = await BoxFileService.getBoxEmbedLink(9001);
    expect(await (await fetch(link ?? '')).text()).toContain('boot-fitting-guide-1.jpg');
  });

  it('leaves no file behind after a rejected download', async () => {
    expect(await chooseOf(1)).toBe(false);
    expect(await BoxFileService.getBoxEmbedLink(1)).toBeUndefined();
    const url = `${settings.documentServiceUrl}/2.0/files/1/content`;
    expect(await BoxFileService.downloadBoxFile(url, localUri)).toBe(false);
    expect(await files.exists(localUri)).toBe(false);
  });
});

const askForAll = () =>
  Promise.all([
    BoxFileService.getFileInfo(9001),
    BoxFileService.getBoxEmbedLink(9001),
    BoxFileService.downloadBoxFile(`${settings.documentServiceUrl}/2.0/files/9001/content`, localUri),
  ]);

it.each([
  ['pdf', 'text/html', false],
  ['pdf', 'application/json', false],
  ['html', 'text/html', true],
])('accepts a .%s download served as %s: %s', async (extension, type, isStored) => {
  jest.spyOn(files, 'download').mockResolvedValue({ status: 200, headers: { 'content-type': type } });
  expect(await BoxFileService.downloadBoxFile('https://documents.test/1', `${localUri}.${extension}`)).toBe(
    isStored,
  );
});

it('escapes the file id in the URL', async () => {
  await BoxFileService.getFileInfo('../users/me?');
  expect(platform.control.requests('/box').map(({ path }) => path)).toEqual([
    '/box/2.0/files/..%2Fusers%2Fme%3F',
  ]);
});

it('returns nothing when the service is unreachable', async () => {
  platform.control.disturb({ path: '/box', drop: true, times: 3 });
  expect(await askForAll()).toEqual([undefined, undefined, undefined]);
  expect(warn).toHaveBeenCalledTimes(3);
});

it('sends nothing in a build without a token', async () => {
  jest.replaceProperty(envSettings, 'BOX_TOKEN', '');
  expect(await askForAll()).toEqual([undefined, undefined, undefined]);
  expect(platform.control.requests('/box')).toEqual([]);
});

it('downloads nothing without storage permission', async () => {
  jest.spyOn(permissions, 'requestWriteStorage').mockResolvedValue(false);
  expect((await askForAll())[2]).toBeUndefined();
  expect(platform.control.requests('/box/2.0/files/9001/content')).toEqual([]);
});

const ORIGINAL = 'https://documents.test/original';
const rendition = (representation: string, dimensions?: string) => ({
  representation,
  properties: { dimensions },
  status: { state: 'success' },
  content: { url_template: `https://documents.test/${representation}/{+asset_path}` },
});

it.each<
  [extension: string | undefined, renditions: ReturnType<typeof rendition>[], expected: string[] | false]
>([
  ['png', [rendition('jpg', '32x32')], ['image', ORIGINAL, 'png']],
  ['ogg', [], ['audio', ORIGINAL, 'ogg']],
  ['MOV', [], ['video', ORIGINAL, 'MOV']],
  ['PDF', [rendition('pdf')], ['document', ORIGINAL, 'PDF']],
  ['PDF', [], ['document', ORIGINAL, 'PDF']],
  ['zip', [rendition('pdf')], false],
  [undefined, [rendition('pdf')], false],
])('picks the offline format for a "%s" file', (extension, entries, expected) => {
  const info: BoxFileInfo = { extension, authenticated_download_url: ORIGINAL, representations: { entries } };
  const choice = BoxFileService.getOfflineFileToDownload(info);
  expect(choice && [choice.fileType, choice.fileUrl, choice.fileExtension]).toEqual(expected);
});
