import { getMediaType } from '#/core/content/mediaTypes';
import type { RootState } from '#/core/store/state';
import { files } from '#/platform/files';

/** A type is also its directory's name and the first segment of every relative path. */
export const TYPE_IMAGE = 'images';
export const TYPE_VIDEO = 'videos';

export type MediaKind = typeof TYPE_IMAGE | typeof TYPE_VIDEO;

/** Ends with "/". Append a stored relative path to get a file's URI. */
export const FILE_SYSTEM_PATH = files.documentDirectory;
export const IMAGES_DIRECTORY_PATH = FILE_SYSTEM_PATH + TYPE_IMAGE;
export const VIDEOS_DIRECTORY_PATH = FILE_SYSTEM_PATH + TYPE_VIDEO;

/** Captures scheme, host (without user and port) and path; ignores query and fragment. */
const URL_PARTS = /^([a-z][a-z\d+.-]*:)?(?:(\/\/)(?:[^/?#]*@)?(\[[^\]]*\]|[^/?#:]*)(?::\d*)?)?([^?#]*)/i;

/** Responses may hold `false` where there is no URL. */
const partsOf = (url: unknown) => {
  const text = typeof url === 'string' ? url.trim() : '';
  const [, scheme = '', slashes = '', host = '', path = ''] = URL_PARTS.exec(text) ?? [];
  return { origin: scheme + slashes + host, path };
};

/** URLs that differ only in their query, such as signed URLs, refer to the same file. */
export const stripQueryString = (url: string | null | undefined) => {
  const { origin, path } = partsOf(url);
  return origin + path;
};

export const getFileExtensionFromUri = (url: string | null | undefined) => {
  const { path } = partsOf(url);
  const dot = path.lastIndexOf('.');
  return dot > 0 ? path.slice(dot + 1) : '';
};

/** Whether the path names an image. Otherwise the image may depend on the query, which the cache ignores. */
export const isImageFileUrl = (url: string) =>
  /^https?:/i.test(url) && Boolean(getMediaType(getFileExtensionFromUri(url))?.startsWith('image/'));

/** The extension of a cached copy. Empty for anything that could change the path of the copy. */
export const getCopyExtension = (url: string | null | undefined) => {
  const extension = getFileExtensionFromUri(url);
  return /^[a-z\d]+$/i.test(extension) ? extension : '';
};

/** The time keeps the copy apart from earlier ones. */
export const nameCopy = (baseName: string | number, extension: string) =>
  `${baseName}-${Date.now()}.${extension}`;

/** Also true for a longer base name that continues this one after a "-". */
export const isCopyOf = (name: string, baseName: string) => name.startsWith(`${baseName}-`);

export const getRelativeDirectoryPath = (kind: MediaKind, screen: string) => `${kind}/${screen}`;

export const getDirectoryPath = (kind: MediaKind, screen: string) =>
  FILE_SYSTEM_PATH + getRelativeDirectoryPath(kind, screen);

/** A captive portal or a gateway's error responds with 200 too, in place of the file. */
export const isPageOrJson = (headers: Record<string, string>) =>
  /^(text\/html|application\/json)/.test(headers['content-type'] ?? '');

/** Returns the file's URI, or undefined if the download failed. */
export const downloadFile = async (remoteUri: string, localUri: string): Promise<string | undefined> => {
  try {
    const { status, headers } = await files.download(remoteUri, localUri);
    if (status >= 200 && status < 300 && !isPageOrJson(headers)) return localUri;
    await files.remove(localUri);
    console.warn(`${stripQueryString(remoteUri)} returned status ${status} and no media file`);
  } catch (error) {
    console.warn(`${stripQueryString(remoteUri)} could not be downloaded`, error);
  }
  return undefined;
};

/** Whether an image only changed from a remote URL to a local file, so it needs no re-render. */
export const imageWasCached = (previous: string | null | undefined, next: string | null | undefined) =>
  Boolean(previous?.startsWith('http') && next?.startsWith('file'));

export const isRelativePath = (path: string | null | undefined) =>
  Boolean(path?.startsWith(TYPE_IMAGE) || path?.startsWith(TYPE_VIDEO));

export const getScreenState = (state: RootState, kind: MediaKind, screen: string) =>
  state.media[kind][screen];
