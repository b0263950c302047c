import { getStorageUrl } from '#/core/config/baseUrls';
import { envSettings } from '#/core/config/envSettings';

import { getScormZipUrl, unPrefixFileUri } from './scormUtils';
import {
  buildCertificateUrl,
  buildDocumentUrl,
  buildScormUrl,
  buildScreencastUrl,
  buildWebcastUrl,
} from './urls';

const { DOCUMENT_SUBDOMAIN, OPENTOKKEY, RECORD_SUBDOMAIN, SCORM_SUBDOMAIN, SCREENCAST_SUBDOMAIN } =
  envSettings;
const RECORDINGS = `${getStorageUrl(RECORD_SUBDOMAIN)}/${OPENTOKKEY}`;
const DOCUMENTS = getStorageUrl(DOCUMENT_SUBDOMAIN);

it.each([
  ['season opening', 'talk.mp3', `${RECORDINGS}/season%20opening/archive.mp4`],
  ['', 'talk.mp3', `${DOCUMENTS}/talk.mp3`],
  ['', 'REC001.MP3', `${DOCUMENTS}/REC001.MP3`],
  [null, ' team briefing ', `${DOCUMENTS}/team%20briefing.mp4`],
  [undefined, 'Q&A?.mp4', `${DOCUMENTS}/Q%26A%3F.mp4`],
  ['', '', ''],
])('builds the webcast URL for recording "%s" and file "%s"', (recordId, fileName, url) => {
  expect(buildWebcastUrl(recordId, fileName)).toBe(url);
});

it('builds the other storage URLs', () => {
  expect(buildScreencastUrl('till')).toBe(`${getStorageUrl(SCREENCAST_SUBDOMAIN)}/till.webm`);
  expect(getScormZipUrl(7, 'a1b2')).toBe(`${getStorageUrl(SCORM_SUBDOMAIN)}/7/a1b2/content.zip`);
});

it('builds authenticated web app URLs', () => {
  jest.spyOn(Date, 'now').mockReturnValue(1700000000000);
  const front = 'https://tindral.example.com';
  expect(buildDocumentUrl(front, 42, 'key')).toBe(
    `${front}/Mobile/document/42?token=key&refresh=1700000000000`,
  );
  expect(buildScormUrl(front, 7, 42, 'key')).toBe(`${front}/Mobile/scorm/7/42?token=key`);
  expect(buildCertificateUrl(front, 501, 'key')).toBe(
    `${front}/CertificateAdministration/viewMobile/501?token=key`,
  );
});

it.each(['file:///data/scorm/4', 'data/scorm/4'])('converts %s to a plain path', uri => {
  expect(unPrefixFileUri(uri)).toBe('/data/scorm/4');
});
