import {
  downloadFile,
  FILE_SYSTEM_PATH,
  getCopyExtension,
  getDirectoryPath,
  getRelativeDirectoryPath,
  type MediaKind,
  nameCopy,
  stripQueryString,
} from '#/core/media/fileUtils';
import {
  type CachedMediaFile,
  downloadFiles,
  type MediaFileRequest,
  storeFile,
  storeFiles,
} from '#/core/media/mediaActions';
import { systemRelativePathSelector } from '#/core/media/mediaSelectors';
import { rememberSession } from '#/core/session/AuthSession';
import { call, type Saga, put, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { device } from '#/platform/device';
import { files } from '#/platform/files';

const IOS_EXTENSIONS = { images: 'jpg', videos: 'mp4' } as const;

const chooseExtension = (kind: MediaKind, remoteUri: string) => {
  // iOS can't display a file without an extension.
  const substitute = device.system === 'ios' ? IOS_EXTENSIONS[kind] : '';
  return getCopyExtension(remoteUri) || substitute;
};

function* ensureDirectory(kind: MediaKind, screen: string): Saga<boolean> {
  const directory = getDirectoryPath(kind, screen);
  try {
    if (!(yield* call(files.exists, directory))) yield* call(files.makeDirectory, directory);
    return true;
  } catch (error) {
    console.warn(`Failed to create the directory ${directory}`, error);
    return false;
  }
}

/**
 * A download started for one user must not land in the next user's directories. Not a saga, because a sign-out
 * cancels those before the file arrives.
 */
async function downloadForSession(remoteUri: string, localUri: string, isSameSession: () => boolean) {
  if (!(await downloadFile(remoteUri, localUri))) return false;
  if (!isSameSession()) await files.remove(localUri);
  return isSameSession();
}

function* downloadCopy(
  kind: MediaKind,
  screen: string,
  request: MediaFileRequest,
  force: boolean,
  isSameSession: () => boolean,
): Saga<CachedMediaFile | undefined> {
  if (!request.remoteUri || !request.fileName || !isSameSession()) return undefined;
  const remoteUri = request.remoteUri.trim();
  const reference = stripQueryString(remoteUri);
  if (!force && (yield* select(systemRelativePathSelector, kind, screen, reference))) return undefined;

  const name = nameCopy(request.fileName, chooseExtension(kind, remoteUri));
  const localUri = `${getDirectoryPath(kind, screen)}/${name}`;
  if (!(yield* call(downloadForSession, remoteUri, localUri, isSameSession))) return undefined;
  return { reference, uri: `${getRelativeDirectoryPath(kind, screen)}/${name}` };
}

/** A screen's directory may be deleted while its files are still downloading. */
const keepPresent = async (copies: readonly CachedMediaFile[]) => {
  const arePresent = await Promise.all(copies.map(({ uri }) => files.exists(FILE_SYSTEM_PATH + uri)));
  return copies.filter((_, index) => arePresent[index]);
};

/** Returns the number of files stored, or undefined if interrupted. */
export function* downloadAndStoreFiles(
  kind: MediaKind,
  screen: string,
  requests: readonly MediaFileRequest[],
): Saga<number | undefined> {
  const isSameSession = rememberSession();
  if (!(yield* ensureDirectory(kind, screen))) return undefined;
  try {
    const copies: CachedMediaFile[] = [];
    for (const request of requests) {
      const copy = yield* downloadCopy(kind, screen, request, false, isSameSession);
      if (copy) copies.push(copy);
    }
    const stored = yield* call(keepPresent, copies);
    yield* put(storeFiles(kind, screen, stored));
    return stored.length;
  } catch (error) {
    console.warn(`The ${kind} of the screen "${screen}" could not be stored`, error);
    return undefined;
  }
}

/** Replaces an earlier copy. Returns the new file's relative path, or undefined if none was stored. */
export function* downloadAndStoreFile(
  kind: MediaKind,
  screen: string,
  request: MediaFileRequest,
): Saga<string | undefined> {
  const isSameSession = rememberSession();
  if (!(yield* ensureDirectory(kind, screen))) return undefined;
  const copy = yield* downloadCopy(kind, screen, request, true, isSameSession);
  const [stored] = yield* call(keepPresent, copy ? [copy] : []);
  if (!stored) return undefined;
  const earlierPath = yield* select(systemRelativePathSelector, kind, screen, stored.reference);
  yield* put(storeFile(kind, screen, stored.reference, stored.uri));
  if (earlierPath && earlierPath !== stored.uri) yield* call(files.remove, FILE_SYSTEM_PATH + earlierPath);
  return stored.uri;
}

export const mediaDownloadSaga: WatcherList = [
  takeEvery(downloadFiles, ({ payload: { type, screen, files: requests } }) =>
    downloadAndStoreFiles(type, screen, requests),
  ),
];
