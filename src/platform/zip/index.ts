import { Platform } from 'react-native';
import { listContents, unzip } from 'react-native-zip-archive';

import { files } from '#/platform/files';
import { checkEntries, isDirectory } from './shared';
import type { Zip } from './types';

const uriOf = (directory: string, path: string) =>
  [`file://${directory}`, ...path.split(/[/\\]/).map(encodeURIComponent)].join('/');

/**
 * macOS can store "é" as two characters, while links mostly have it as one. Android takes them for different names,
 * so both get a file.
 */
const copyToComposedNames = async (directory: string, paths: string[]) => {
  const known = new Set(paths);
  for (const path of paths) {
    const composed = path.normalize();
    if (isDirectory(path) || known.has(composed)) continue;
    const [from, to] = [uriOf(directory, path), uriOf(directory, composed)];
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
    if (Platform.OS !== 'android') return unzip(archive, target, 'UTF-8');

    // Windows writes names in code page 437. Android must be told; iOS refuses any charset but UTF-8.
    if (paths.some(path => path.includes('\uFFFD'))) return unzip(archive, target, 'IBM437');
    const directory = await unzip(archive, target, 'UTF-8');
    await copyToComposedNames(target, paths);
    return directory;
  },
};
