import type { RootState } from '#/core/store/state';
import { files } from '#/platform/files';

/** A kind is also the name of its directory and the first part of every relative path. */
export const TYPE_IMAGE = 'images';
export const TYPE_VIDEO = 'videos';

export type MediaKind = typeof TYPE_IMAGE | typeof TYPE_VIDEO;

/** Ends with "/"; a stored relative path behind it is the address of the file. */
export const FILE_SYSTEM_PATH = files.documentDirectory;
export const IMAGES_DIRECTORY_PATH = FILE_SYSTEM_PATH + TYPE_IMAGE;
export const VIDEOS_DIRECTORY_PATH = FILE_SYSTEM_PATH + TYPE_VIDEO;

/** Scheme, "//" with the host but without user and port, path; query and fragment are left over. */
const ADDRESS = /^([a-z][a-z\d+.-]*:)?(?:(\/\/)(?:[^/?#]*@)?(\[[^\]]*\]|[^/?#:]*)(?::\d*)?)?([^?#]*)/i;

const partsOf = (address: string | null | undefined) => {
  const [, scheme = '', slashes = '', host = '', path = ''] = ADDRESS.exec(address?.trim() ?? '') ?? [];
  return { origin: scheme + slashes + host, path };
};

/** Addresses that differ in their query only, such as signed ones, name the same file. */
export const stripQueryString = (address: string | null | undefined) => {
  const { origin, path } = partsOf(address);
  return origin + path;
};

export const getFileExtensionFromUri = (address: string | null | undefined) => {
  const { path } = partsOf(address);
  const dot = path.lastIndexOf('.');
  return dot > 0 ? path.slice(dot + 1) : '';
};

/** The extension for the name of a copy: none when the last dot belongs to a directory. */
export const getCopyExtension = (address: string | null | undefined) => {
  const extension = getFileExtensionFromUri(address);
  return extension.includes('/') ? '' : extension;
};

export const getRelativeDirectoryPath = (kind: MediaKind, screen: string) => `${kind}/${screen}`;

export const getDirectoryPath = (kind: MediaKind, screen: string) =>
  FILE_SYSTEM_PATH + getRelativeDirectoryPath(kind, screen);

/** Gives the address of the file, or nothing when the server did not deliver it. */
export const downloadFile = async (remoteUri: string, localUri: string): Promise<string | undefined> => {
  try {
    const { status } = await files.download(remoteUri, localUri);
    if (status >= 200 && status < 300) return localUri;
    await files.remove(localUri);
    console.warn(`${stripQueryString(remoteUri)} was answered with the status ${status}`);
  } catch (error) {
    console.warn(`${stripQueryString(remoteUri)} could not be downloaded`, error);
  }
  return undefined;
};

/** Whether a picture only changed from its remote address to a file: it need not be drawn again. */
export const imageWasCached = (previous: string | null | undefined, next: string | null | undefined) =>
  Boolean(previous?.startsWith('http') && next?.startsWith('file'));

export const isRelativePath = (path: string | null | undefined) =>
  Boolean(path?.startsWith(TYPE_IMAGE) || path?.startsWith(TYPE_VIDEO));

export const getScreenState = (state: RootState, kind: MediaKind, screen: string) =>
  state.media[kind][screen];
