import { startNewSession } from '#/core/session/AuthSession';
import { device } from '#/platform/device';
import { files } from '#/platform/files';

import { startStore } from '../../../tests/unit/runningStore';
import { getCopyExtension, getFileExtensionFromUri, stripQueryString } from './fileUtils';
import { removeFilesByList, removeFilesByScreen, storeFile } from './mediaActions';
import { mediaReducer } from './mediaReducer';
import { downloadAndStoreFile, downloadAndStoreFiles } from './mediaSagas';
import { fileUriSelector } from './mediaSelectors';

const HOST = 'https://pictures.example';

it.each([
  [`${HOST}/a/pic.png?sig=1#top`, `${HOST}/a/pic.png`],
  [' https://maya:secret@pictures.example:8443/a/pic.png ', `${HOST}/a/pic.png`],
  ['http://[::1]:1080/pic.png', 'http://[::1]/pic.png'],
  ['file:///documents/images/pic.png?x', 'file:///documents/images/pic.png'],
  [`${HOST}?path=/a:b@c`, HOST],
  [null, ''],
  [JSON.parse('false'), ''],
])('normalises %s to a cache key', (address, expected) => {
  expect(stripQueryString(address)).toBe(expected);
});

it.each([
  [`${HOST}/a/pic.tar.gz?file=b.png`, 'gz', 'gz'],
  [`${HOST}/file`, '', ''],
  ['.png', '', ''],
  [`${HOST}/dir.old/file`, 'old/file', ''],
  [`${HOST}/a.%2fb`, '%2fb', ''],
])('finds the extension of %s', (address, extension, extensionOfCopy) => {
  expect(getFileExtensionFromUri(address)).toBe(extension);
  expect(getCopyExtension(address)).toBe(extensionOfCopy);
});

describe('the images of a screen', () => {
  const directory = `${files.documentDirectory}images/home`;
  const boots = { remoteUri: `${HOST}/boots.png?sig=1`, fileName: 'training-1' };
  const rope = { remoteUri: `${HOST}/rope`, fileName: 'training-2' };

  beforeEach(async () => {
    await files.remove(directory);
    jest.spyOn(console, 'warn').mockImplementation();
    jest.spyOn(files, 'download').mockImplementation(async (url, uri) => {
      if (url.includes('unreachable')) throw new TypeError('Network request failed');
      await files.writeText(uri, `the content of ${url}`);
      return { status: url.includes('missing') ? 404 : 200, headers: {} };
    });
  });

  it('are downloaded once regardless of their query, and served from the cache', async () => {
    const { run, store } = startStore();
    const unnamed = { remoteUri: `${HOST}/unnamed.png`, fileName: '' };
    expect(await run(() => downloadAndStoreFiles('images', 'home', [boots, unnamed, rope])).result).toBe(2);

    const shownAs = (address: string, screen = 'home') =>
      fileUriSelector(store.getState(), 'images', screen, address);
    expect(await files.readText(shownAs(`${HOST}/boots.png?sig=2`))).toBe(
      `the content of ${boots.remoteUri}`,
    );
    expect(shownAs(rope.remoteUri)).toMatch(
      device.system === 'ios' ? /training-2-\d+\.jpg$/ : /training-2-\d+\.$/,
    );
    expect(shownAs(boots.remoteUri, 'news')).toBe(boots.remoteUri);

    const newer = { ...boots, remoteUri: `${HOST}/boots.png?sig=2` };
    expect(await run(() => downloadAndStoreFiles('images', 'home', [newer])).result).toBe(0);
    const path = await run(() => downloadAndStoreFile('images', 'home', newer)).result;
    expect(shownAs(boots.remoteUri)).toBe(files.documentDirectory + path);
    expect(await files.readText(shownAs(boots.remoteUri))).toBe(`the content of ${newer.remoteUri}`);
  });

  it('are skipped when the download fails', async () => {
    const { run, store } = startStore();
    const refused = { remoteUri: `${HOST}/missing.png`, fileName: 'training-3' };
    const unreachable = { remoteUri: `${HOST}/unreachable.png`, fileName: 'training-4' };
    expect(
      await run(() => downloadAndStoreFiles('images', 'home', [refused, unreachable, boots])).result,
    ).toBe(1);
    expect(store.getState().media.images.home).toEqual({ [`${HOST}/boots.png`]: expect.any(String) });
    expect(await files.list(directory)).toEqual([expect.stringMatching(/^training-1-\d+\.png$/)]);
  });

  it('are not recorded when their directory is deleted mid-download', async () => {
    const { run, store } = startStore();
    const download = jest.mocked(files.download).getMockImplementation();
    jest.mocked(files.download).mockImplementation(async (url, uri) => {
      if (url === rope.remoteUri) await files.remove(directory);
      return download!(url, uri);
    });
    expect(await run(() => downloadAndStoreFiles('images', 'home', [boots, rope])).result).toBe(0);
    expect(store.getState().media.images.home).toEqual({});
  });

  it("can't name a file outside the directory by their URL", async () => {
    const packages = `${files.documentDirectory}scorm`;
    await files.makeDirectory(packages);
    const { run } = startStore();
    const remoteUri = `${HOST}/missing.\\%2e%2e\\%2e%2e\\%2e%2e\\scorm`;
    await run(() => downloadAndStoreFile('images', 'home', { remoteUri, fileName: 'news-1' })).result;
    expect(await files.exists(packages)).toBe(true);
    const unnamed = { remoteUri: `${HOST}/a.\\%2e%2e\\scorm`, fileName: 'news-2' };
    expect(await run(() => downloadAndStoreFile('images', 'home', unnamed)).result).toMatch(
      /news-2-\d+\.(jpg)?$/,
    );
  });

  it("are not saved to the next learner's directory", async () => {
    const { run, store } = startStore();
    const download = jest.mocked(files.download).getMockImplementation();
    jest.mocked(files.download).mockImplementation(async (url, uri) => {
      startNewSession();
      return download!(url, uri);
    });
    await run(() => downloadAndStoreFiles('images', 'home', [boots, rope])).result;
    await run(() => downloadAndStoreFile('images', 'home', boots)).result;
    expect(await files.list(directory)).toEqual([]);
    expect(Object.keys(store.getState().media.images.home ?? {})).toEqual([]);
  });
});

it('removes cached files by list or by screen, and keeps those of other screens', () => {
  const stored = ['home', 'step'].flatMap(screen => [
    storeFile('images', screen, 'a', 'images/a.png'),
    storeFile('images', screen, 'b', 'images/b.png'),
    storeFile('videos', screen, 'a', 'videos/a.mp4'),
  ]);
  const removals = [removeFilesByList('step', { a: 'images/a.png' }, {}), removeFilesByScreen('home')];
  expect([...stored, ...removals].reduce(mediaReducer, undefined)).toEqual({
    images: { home: {}, step: { b: 'images/b.png' } },
    videos: { home: {}, step: { a: 'videos/a.mp4' } },
  });
});

it('has no copy of an image whose URL is a member of Object.prototype', () => {
  const { store } = startStore();
  store.dispatch(storeFile('images', 'home', `${HOST}/a.png`, 'images/home/a.png'));
  for (const url of ['constructor', '__proto__'])
    expect(fileUriSelector(store.getState(), 'images', 'home', url)).toBe(url);
});
