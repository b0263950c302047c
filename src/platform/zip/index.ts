import { Platform } from 'react-native';
import { listContents, unzip } from 'react-native-zip-archive';

import { files } from '#/platform/files';
import { checkEntries, cleanPath, isDirectory, linkedPathOf } from './shared';
import type { Zip } from './types';

const isAndroid = Platform.OS === 'android';

const uriOf = (directory: string, path: string) =>
  [`file://${directory}`, ...path.split('/').map(encodeURIComponent)].join('/');

/**
 * iOS keeps backslashes in file names, where Android creates directories. Android tells composed from decomposed
 * accents; to iOS, both name the same file.
 */
const unpackedPathOf = (path: string) => cleanPath(isAndroid ? path.replaceAll('\\', '/') : path.normalize());

/** Gives a copy to each file whose path isn't the one that links use. */
const copyToLinkedPaths = async (directory: string, paths: string[]) => {
  const unpacked = new Set(paths.map(unpackedPathOf));
  for (const path of paths) {
    const linked = linkedPathOf(path);
    if (isDirectory(path) || unpacked.has(linked)) continue;
    const [from, to] = [uriOf(directory, unpackedPathOf(path)), uriOf(directory, linked)];
    // Symbolic links are not unpacked.
    if (!(await files.exists(from))) continue;
    await files.makeDirectory(to.slice(0, to.lastIndexOf('/')));
    await files.copy(from, to);
  }
};

export const zip: Zip = {
  async unzip(archive, target) {
    const paths = (await listContents(archive)).map(({ path }) => path);
    checkEntries(paths);

    // Windows writes names in code page 437. Android must be told; iOS refuses any charset but UTF-8.
    if (isAndroid && paths.some(path => path.includes('\uFFFD'))) return unzip(archive, target, 'IBM437');
    const directory = await unzip(archive, target, 'UTF-8');
    await copyToLinkedPaths(target, paths);
    return directory;
  },
};
