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

export const buildZipFileName = (stepId: Id) => `scorm_${stepId}_${Date.now()}.zip`;

export const buildUnzipedDirectoryName = (stepId: Id) => String(stepId);

/** Unzipping needs a plain path, not a file URI. */
export const unPrefixFileUri = (uri: string) => `/${uri.replace(/^file:\/\/\//, '')}`;

export const UNPREFIXED_SCORM_DIRECTORY = unPrefixFileUri(SCORM_DIRECTORY);

export type ScormItems = { items?: Partial<Record<string, { isSyncing?: boolean }>> };

export const getscormItemSyncState = ({ items }: ScormItems, stepId: Id) =>
  Boolean(items?.[stepId]?.isSyncing);
