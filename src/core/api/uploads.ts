import { api } from '#/core/api/api';
import { formFile } from '#/core/api/formFile';
import { repeatOnReturn } from '#/core/api/repeatOnReturn';
import { getExtensionOfMediaType, getMediaType } from '#/core/content/mediaTypes';
import { getCopyExtension } from '#/core/media/fileUtils';
import { call, type Saga } from '#/core/store/effects';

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

/** Posts a form with a file. */
export const postFile = <Body>(path: string, fields: object): Saga<Body> =>
  repeatOnReturn(() => api.post<Body>(path, fields));

/** Uploads a file to the platform's object storage. `fileId` is missing if the server did not store it. */
export function* uploadS3File(
  localFile: LocalFile,
  { bucket, path, baseName }: Destination,
): Saga<{ name: string; fileId?: number; url?: string }> {
  const file = yield* call(toUploadFile, localFile, baseName);
  const response = yield* postFile<UploadResponse>('/mobiles/uploadS3File', { file, bucket, path });
  return { name: file.name, fileId: response?.fileId, url: response?.url };
}
