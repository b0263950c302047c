import type { Id } from '#/core/api/values';
import { getStorageUrl } from '#/core/config/baseUrls';
import { envSettings } from '#/core/config/envSettings';

/** The URL of a document step's page, with a cache buster. */
export const buildDocumentUrl = (frontUrl: string, stepId: Id, accessToken: string) =>
  `${frontUrl}/Mobile/document/${stepId}?token=${accessToken}&refresh=${Date.now()}`;

export const buildScormUrl = (baseUrl: string, trainingId: Id, stepId: Id, accessToken: string) =>
  `${baseUrl}/Mobile/scorm/${trainingId}/${stepId}?token=${accessToken}`;

export const buildCertificateUrl = (frontUrl: string, certificateId: Id, accessToken: string | null) =>
  `${frontUrl}/CertificateAdministration/viewMobile/${certificateId}?token=${accessToken}`;

const buildRecordingUrl = (recordId: string) => {
  const { RECORD_SUBDOMAIN, OPENTOKKEY } = envSettings;
  return `${getStorageUrl(RECORD_SUBDOMAIN)}/${OPENTOKKEY}/${recordId}/archive.mp4`.replace(/\s/g, '%20');
};

/** The URL of a webcast's recording, else of its uploaded replacement, else empty. */
export const buildWebcastUrl = (recordId?: string | null, fileName?: string | null) => {
  if (recordId) return buildRecordingUrl(recordId);
  if (!fileName) return '';
  const url = `${getStorageUrl(envSettings.DOCUMENT_SUBDOMAIN)}/${encodeURIComponent(fileName.trim())}`;
  return /(\.mp3|mp4)$/i.test(url) ? url : `${url}.mp4`;
};

export const buildScreencastUrl = (recordId: Id) =>
  `${getStorageUrl(envSettings.SCREENCAST_SUBDOMAIN)}/${recordId}.webm`;
