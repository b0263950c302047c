import { NO_CACHE, sendRequest } from '#/core/api/http';
import { envSettings } from '#/core/config/envSettings';
import { requireSetting, settings } from '#/core/config/settings';
import { DOCUMENT_TYPE, type DocumentType, getFileType, IMAGE_TYPE } from '#/core/content/fileTypes';
import { getMediaType } from '#/core/content/mediaTypes';
import { getCopyExtension, isPageOrJson, stripQueryString } from '#/core/media/fileUtils';
import { permissions } from '#/core/services/Permissions';
import { files } from '#/platform/files';

/** A converted version of a file. */
type Rendition = {
  representation: string;
  properties?: { dimensions?: string };
  status?: { state?: string };
  content?: { url_template?: string };
};

/** Error responses have none of these fields. */
export type BoxFileInfo = {
  extension?: string;
  /** The URL of the original file. */
  authenticated_download_url?: string;
  representations?: { entries?: Rendition[] };
};

export type OfflineFileChoice = {
  fileType: DocumentType;
  /** The URL to download for offline reading. */
  fileUrl: string;
  fileExtension: string;
  originalFileUrl?: string;
  originalFileExtension: string;
};

const IMAGE_DIMENSIONS = '1024x1024';
const WANTED_RENDITIONS = `[pdf][jpg?dimensions=${IMAGE_DIMENSIONS}][extracted_text]`;

/** Only logs: each caller shows its own error. */
const attempt = async <Result>(task: string, action: () => Promise<Result>) => {
  try {
    return await action();
  } catch (error) {
    console.warn(`${task} failed`, error);
    return undefined;
  }
};

const authorize = () => ({ Authorization: `Bearer ${requireSetting(envSettings, 'BOX_TOKEN')}` });

const readFields = async <Reply>(
  fileId: number | string,
  fields: string,
  headers: Record<string, string>,
): Promise<Reply> => {
  const service = requireSetting(settings, 'documentServiceUrl');
  const url = `${service}/2.0/files/${encodeURIComponent(fileId)}?fields=${fields}`;
  const { text } = await sendRequest(url, { method: 'GET', headers: { ...authorize(), ...headers } });
  return JSON.parse(text);
};

/** The URL of the first ready rendition in a format. */
const findRendition = ({ representations }: BoxFileInfo, format: string, dimensions?: string) => {
  const ready = representations?.entries?.find(
    ({ representation, properties, status, content }) =>
      representation === format &&
      (!dimensions || properties?.dimensions === dimensions) &&
      status?.state === 'success' &&
      content?.url_template,
  );
  return ready?.content?.url_template?.replace('{+asset_path}', '');
};

const chooseFile = (info: BoxFileInfo, fileType: DocumentType, extension: string) => {
  const original = { fileUrl: info.authenticated_download_url, fileExtension: extension };
  if (fileType === IMAGE_TYPE) {
    const picture = findRendition(info, 'jpg', IMAGE_DIMENSIONS);
    return picture ? { fileUrl: picture, fileExtension: 'jpg' } : original;
  }
  if (fileType !== DOCUMENT_TYPE || extension.toLowerCase() === 'pdf') return original;
  const pdf = findRendition(info, 'pdf');
  if (pdf) return { fileUrl: pdf, fileExtension: 'pdf' };
  return { fileUrl: findRendition(info, 'extracted_text'), fileExtension: 'txt' };
};

/** A document can itself be a web page, or source code that is served as one. */
const mayBeWebPage = (uri: string) => (getMediaType(getCopyExtension(uri)) ?? 'text/html') === 'text/html';

/** Client for the external service that hosts step documents. Its methods never reject. */
export const BoxFileService = {
  getFileInfo: (fileId: number | string) =>
    attempt(`Fetching document ${fileId}`, () =>
      readFields<BoxFileInfo>(fileId, 'representations,authenticated_download_url,extension', {
        'x-rep-hints': WANTED_RENDITIONS,
      }),
    ),

  /** A short-lived URL for showing the document in a web view. */
  getBoxEmbedLink: (fileId: number | string) =>
    attempt(`Fetching the embed link of document ${fileId}`, async () => {
      type Reply = { expiring_embed_link?: { url?: string } };
      const reply = await readFields<Reply>(fileId, 'expiring_embed_link', NO_CACHE);
      return reply.expiring_embed_link?.url;
    }),

  /** Whether the download succeeded; undefined if the request could not be made. */
  downloadBoxFile: (url: string, localUri: string) =>
    attempt(`Downloading ${stripQueryString(url)} to ${localUri}`, async () => {
      const headers = authorize();
      if (!(await permissions.requestWriteStorage())) return undefined;
      const { status, headers: received } = await files.download(url, localUri, { headers });
      if (status === 200 && (mayBeWebPage(localUri) || !isPageOrJson(received))) return true;
      await files.remove(localUri);
      console.warn(`${stripQueryString(url)} returned status ${status} and no document`);
      return false;
    }),

  getOfflineFileToDownload(info: BoxFileInfo): OfflineFileChoice | false {
    const { extension = '', authenticated_download_url: originalFileUrl } = info;
    const fileType = getFileType(extension);
    if (!fileType) return false;
    const { fileUrl, fileExtension } = chooseFile(info, fileType, extension);
    if (!fileUrl) return false;
    return { fileType, fileUrl, fileExtension, originalFileUrl, originalFileExtension: extension };
  },
};
