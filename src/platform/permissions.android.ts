import { PermissionsAndroid, Platform, type Permission as SystemPermission } from 'react-native';

import type { Permission, Permissions } from './permissions.types';

const { CAMERA, RECORD_AUDIO, READ_EXTERNAL_STORAGE, WRITE_EXTERNAL_STORAGE } =
  PermissionsAndroid.PERMISSIONS;

/** From this version on the system's pickers hand over single files, and nobody can be granted the storage. */
const FIRST_LEVEL_WITHOUT_STORAGE = 33;

const hasStorage = Number(Platform.Version) < FIRST_LEVEL_WITHOUT_STORAGE;

const systemPermissions: Record<Permission, SystemPermission[]> = {
  camera: [CAMERA],
  microphone: [RECORD_AUDIO],
  photoLibrary: hasStorage ? [WRITE_EXTERNAL_STORAGE] : [],
  photoLibraryAddOnly: hasStorage ? [WRITE_EXTERNAL_STORAGE] : [],
  storage: hasStorage ? [WRITE_EXTERNAL_STORAGE, READ_EXTERNAL_STORAGE] : [],
  tracking: [],
};

export const permissions: Permissions = {
  async request(list) {
    const answers = await PermissionsAndroid.requestMultiple(list.flatMap(name => systemPermissions[name]));
    return list.map(name =>
      systemPermissions[name].every(system => answers[system] === PermissionsAndroid.RESULTS.GRANTED)
        ? 'granted'
        : 'denied',
    );
  },
};
