import { Platform } from 'react-native';
import { listContents, unzip } from 'react-native-zip-archive';

import { checkEntryPath } from './shared';
import type { Zip } from './types';

export const zip: Zip = {
  async unzip(archive, target) {
    const paths = (await listContents(archive)).map(({ path }) => path);
    paths.forEach(checkEntryPath);
    // Windows writes names in code page 437. Android must be told; iOS refuses any charset but UTF-8.
    const isFromWindows = Platform.OS === 'android' && paths.some(path => path.includes('\uFFFD'));
    return unzip(archive, target, isFromWindows ? 'IBM437' : 'UTF-8');
  },
};
