import {
  buildUnzipedDirectoryName,
  buildZipFileName,
  SCORM_DIRECTORY,
  unPrefixFileUri,
} from '#/core/content/scormUtils';
import { rememberSession } from '#/core/session/AuthSession';
import type { Id } from '#/modules/learning';
import { files } from '#/platform/files';
import { staticServer } from '#/platform/staticServer';
import { zip } from '#/platform/zip';

import { HOST_PAGE } from './runtime/hostPage';
import { loadScript } from './runtime/loadScript';
import type { ScormLaunchData } from './selectors';

const SCRIPT_FILE = `${SCORM_DIRECTORY}/index.js`;

/** Writes the three files at the root of the served directory. */
export async function writePlayerFiles(launchData: ScormLaunchData) {
  // Offline, a browser cannot load the script. It has the copy that the import wrote.
  const script = await loadScript().catch(() => files.readText(SCRIPT_FILE));
  await files.writeText(`${SCORM_DIRECTORY}/index.html`, HOST_PAGE);
  await files.writeText(SCRIPT_FILE, script);
  await files.writeText(
    `${SCORM_DIRECTORY}/offlineConfig.js`,
    `var offlineConfig=${JSON.stringify(launchData)};`,
  );
}

const removeLeftover = (uri: string) =>
  files.remove(uri).catch((error: unknown) => console.warn(`${uri} could not be removed`, error));

/** Downloads and unpacks a package. Returns its directory, or false after a failure, which leaves no files. */
export async function importScormZip(stepId: Id, url: string): Promise<string | false> {
  const isSameSession = rememberSession();
  const archive = `${SCORM_DIRECTORY}/${buildZipFileName(stepId)}`;
  const directory = `${SCORM_DIRECTORY}/${buildUnzipedDirectoryName(stepId)}`;
  try {
    await files.makeDirectory(SCORM_DIRECTORY);
    const { status } = await files.download(url, archive);
    if (status !== 200) throw new Error('Unable to download ZIP file');
    await files.remove(directory);
    const target = await zip.unzip(unPrefixFileUri(archive), unPrefixFileUri(directory));
    await files.remove(archive);
    if (!isSameSession()) throw new Error('The learner has signed out');

    await staticServer.prepare();
    if (!(await files.exists(SCRIPT_FILE))) await files.writeText(SCRIPT_FILE, await loadScript());
    return target;
  } catch (error) {
    console.warn(`The package of step ${stepId} could not be imported`, error);
    await removeLeftover(archive);
    await removeLeftover(directory);
    return false;
  }
}
