import { listContents, unzip } from 'react-native-zip-archive';

import { checkEntryPath } from './shared';
import type { Zip } from './types';

export const zip: Zip = {
  async unzip(archive, target) {
    for (const { path } of await listContents(archive)) checkEntryPath(path);
    return unzip(archive, target);
  },
};
