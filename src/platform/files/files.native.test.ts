import { mkdir } from '@dr.pogodin/react-native-fs';
import { Paths } from 'expo-file-system';
import { createDownloadResumable } from 'expo-file-system/legacy';
import { Platform } from 'react-native';

import { files } from './index';

jest.mock('expo-file-system/legacy', () => ({ createDownloadResumable: jest.fn() }));

const root = `${files.documentDirectory}images`;

beforeEach(async () => {
  jest.clearAllMocks();
  await files.remove(root);
  await files.makeDirectory(`${root}/home`);
});

it('overwrites the destination, and keeps a file moved onto itself', async () => {
  await files.writeText(`${root}/home/a.txt`, 'first');
  await files.writeText(`${root}/home/b.txt`, 'second');
  await files.move(`${root}/home/a.txt`, `${root}/home/b.txt`);
  await files.move(`${root}/home/b.txt`, `${root}/home/b.txt`);
  expect(await files.list(`${root}/home`)).toEqual(['b.txt']);
  expect(await files.readText(`${root}/home/b.txt`)).toBe('first');

  await expect(files.move(`${root}/home/missing.txt`, `${root}/home/b.txt`)).rejects.toThrow();
  expect(await files.info(`${root}/home/b.txt`)).toEqual({ exists: true, size: 5 });
});

it('removes a directory recursively, and ignores a missing one', async () => {
  await files.writeBytes(`${root}/home/a.png`, new Uint8Array([1, 2]));
  await files.remove(root);
  await files.remove(root);
  expect(await files.exists(`${root}/home/a.png`)).toBe(false);
});

it('excludes each new directory from the iCloud backup, and creates it even if that fails', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(mkdir).mockClear().mockRejectedValueOnce(new Error('The device refuses'));
  await files.makeDirectory(`${root}/my%20step`);
  expect(await files.exists(`${root}/my%20step`)).toBe(true);
  const exclusion = [`${root}/my step`, { NSURLIsExcludedFromBackupKey: true }];
  expect(jest.mocked(mkdir).mock.calls).toEqual(Platform.OS === 'ios' ? [exclusion] : []);
  jest.mocked(mkdir).mockReset();
  warn.mockRestore();
});

it('finds a file whose name has to be encoded', async () => {
  await files.writeText(`${root}/home/my plan.txt`, 'text');
  expect(await files.exists(`${root}/home/my plan.txt`)).toBe(true);
  await files.remove(`${root}/home/my plan.txt`);
  expect(await files.list(`${root}/home`)).toEqual([]);
});

it.each(['a/../../b', 'a\\..\\b', 'a/.%2E/b', 'a%2f..%2Fb', 'a/.\t./b', 'a/.. ', 'a/..?b'])(
  'neither writes nor removes "%s"',
  async path => {
    const uri = `${root}/home/${path}`;
    const own = `${root}/home/own.txt`;
    await files.writeText(own, 'text');
    await expect(files.remove(uri)).rejects.toThrow('leads out');
    await expect(files.makeDirectory(uri)).rejects.toThrow('leads out');
    await expect(files.writeText(uri, '')).rejects.toThrow('leads out');
    await expect(files.writeBytes(uri, new Uint8Array())).rejects.toThrow('leads out');
    await expect(files.move(own, uri)).rejects.toThrow('leads out');
    await expect(files.move(uri, own)).rejects.toThrow('leads out');
    await expect(files.download('https://example.com/a.png', uri)).rejects.toThrow('leads out');
    expect(createDownloadResumable).not.toHaveBeenCalled();
    expect(await files.readText(own)).toBe('text');
  },
);

it('removes a file of the cache directory, also one with dots in its name', async () => {
  const uri = `${Paths.cache.uri}My%20file..%20v2...pdf`;
  await files.writeText(uri, 'text');
  await files.remove(uri);
  expect(await files.exists(uri)).toBe(false);
});

describe('a download', () => {
  const cancelAsync = jest.fn(async () => {});
  const download = (answer: () => Promise<unknown>) => {
    jest.mocked(createDownloadResumable).mockReturnValue({ downloadAsync: answer, cancelAsync } as never);
    return files.download('https://example.com/a.png', `${root}/a.png`);
  };

  it('returns the status and lower-case headers', async () => {
    const reply = { uri: '', status: 404, headers: { 'Content-Type': 'text/html' }, mimeType: null };
    expect(await download(async () => reply)).toEqual({
      status: 404,
      headers: { 'content-type': 'text/html' },
    });
  });

  it('leaves no partial file when the connection drops', async () => {
    const breakOff = async () => {
      await files.writeText(`${root}/a.png`, 'half');
      throw new Error('connection lost: https://example.com/a.png?token=SECRET');
    };
    await expect(download(breakOff)).rejects.toThrow(/connection lost: https:\/\/example.com\/a.png$/);
    expect(await files.exists(`${root}/a.png`)).toBe(false);
  });

  it('times out after a minute in which no download received data', async () => {
    jest.useFakeTimers();
    const reply = new Promise(resolve => cancelAsync.mockImplementationOnce(async () => resolve(null)));
    const result = download(() => reply);
    const refusal = expect(result).rejects.toThrow('interrupted');
    void download(() => new Promise(() => {}));
    const onProgressOfOther = jest.mocked(createDownloadResumable).mock.lastCall?.[3];

    jest.advanceTimersByTime(50_000);
    onProgressOfOther?.({ totalBytesWritten: 1, totalBytesExpectedToWrite: 2 });
    jest.advanceTimersByTime(50_000);
    expect(cancelAsync).not.toHaveBeenCalled();
    jest.advanceTimersByTime(10_000);
    await refusal;
    jest.useRealTimers();
  });
});
