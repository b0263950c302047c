import type { Id } from '#/core/api/values';
import { getStorageUrl } from '#/core/config/baseUrls';
import { envSettings } from '#/core/config/envSettings';
import { FILE_SYSTEM_PATH } from '#/core/media/fileUtils';

/** Where offline SCORM packages are stored. */
export const SCORM_DIRECTORY = `${FILE_SYSTEM_PATH}scorm`;

/** Whether a package's standard can be played offline. */
export const isScorm = (uploadType: string | null | undefined) =>
  uploadType !== undefined && uploadType !== 'AICC' && uploadType !== 'TINCAN';

export const getScormZipUrl = (ownerId: Id, uid: Id) =>
  `${getStorageUrl(envSettings.SCORM_SUBDOMAIN)}/${ownerId}/${uid}/content.zip`;

const zipPrefix = (stepId: Id) => `scorm_${stepId}_`;

export const buildZipFileName = (stepId: Id) => `${zipPrefix(stepId)}${Date.now()}.zip`;

export const buildUnzipedDirectoryName = (stepId: Id) => String(stepId);

/** Whether the name is that of the step's package, zipped or not. */
export const isPackageOf = (name: string, stepId: Id) =>
  name === buildUnzipedDirectoryName(stepId) || name.startsWith(zipPrefix(stepId));

/** Unzipping needs a plain path, not a file URI. */
export const unPrefixFileUri = (uri: string) => `/${uri.replace(/^file:\/\/\//, '')}`;

export const UNPREFIXED_SCORM_DIRECTORY = unPrefixFileUri(SCORM_DIRECTORY);

export type ScormItems = { items?: Partial<Record<string, { isSyncing?: boolean }>> };

export const getscormItemSyncState = ({ items }: ScormItems, stepId: Id) =>
  Boolean(items?.[stepId]?.isSyncing);
