import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { formFile } from '#/core/api/formFile';
import { getExtensionOfMediaType, getMediaType } from '#/core/content/mediaTypes';
import { getCopyExtension } from '#/core/media/fileUtils';
import { rememberSession } from '#/core/session/AuthSession';
import { untilActive } from '#/core/store/backoff';
import { call, type Saga } from '#/core/store/effects';
import { appState } from '#/platform/appState';

/** A picked or recorded file. A browser's `blob:` URL has no extension, so keep the name or type with it. */
export type LocalFile = { uri: string; name?: string; type?: string; mimeType?: string };

/** `PickedMedia` uses `type` for "image" or "video"; `PickedFile` uses it for the media type. */
const reportedMediaType = ({ type, mimeType }: LocalFile) =>
  mimeType ?? (type?.includes('/') ? type : undefined);

/** In lower case; empty if unknown. The URI comes first, because a picker may convert a file but keep its name. */
export const getLocalFileExtension = (file: LocalFile) => {
  const ofUri = /^(blob|data|content):/.test(file.uri) ? '' : getCopyExtension(file.uri);
  const ofName = /\.([^.]+)$/.exec(file.name ?? '')?.[1];
  return (ofUri || ofName || getExtensionOfMediaType(reportedMediaType(file) ?? '') || '').toLowerCase();
};

/** The value of a form's file field, named `baseName` plus the extension, or else by the file's own name. */
export const toUploadFile = (file: LocalFile, baseName?: string) => {
  const extension = getLocalFileExtension(file);
  return formFile({
    uri: file.uri,
    name: (!baseName && file.name) || `${baseName ?? 'file'}.${extension}`,
    type: getMediaType(extension) ?? reportedMediaType(file),
  });
};

type Destination = { bucket: 'picture' | 'training'; path: string; baseName?: string };
type UploadResponse = { fileId?: number; url?: string } | null;

/** Posts a form with a file. iOS breaks off an upload when the learner leaves the app, so it is repeated on return. */
export function* postFile<Body>(path: string, fields: object): Saga<Body> {
  const isSameSession = rememberSession();
  while (true) {
    let wasLeft = appState.current() === 'background';
    const unsubscribe = appState.subscribe(state => {
      wasLeft ||= state === 'background';
    });
    try {
      return yield* api.post<Body>(path, fields);
    } catch (error) {
      if (!wasLeft || isVerdict(error)) throw error;
      yield* untilActive();
      if (!isSameSession()) throw error;
    } finally {
      unsubscribe();
    }
  }
}

/** Uploads a file to the platform's object storage. `fileId` is missing if the server did not store it. */
export function* uploadS3File(
  localFile: LocalFile,
  { bucket, path, baseName }: Destination,
): Saga<{ name: string; fileId?: number; url?: string }> {
  const file = yield* call(toUploadFile, localFile, baseName);
  const response = yield* postFile<UploadResponse>('/mobiles/uploadS3File', { file, bucket, path });
  return { name: file.name, fileId: response?.fileId, url: response?.url };
}
