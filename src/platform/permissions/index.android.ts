import { PermissionsAndroid, Platform, type Permission as SystemPermission } from 'react-native';

import type { Permission, Permissions } from './types';

const { CAMERA, RECORD_AUDIO, READ_EXTERNAL_STORAGE, WRITE_EXTERNAL_STORAGE } =
  PermissionsAndroid.PERMISSIONS;

const systemPermissions: Record<Permission, SystemPermission[]> = {
  camera: [CAMERA],
  microphone: [RECORD_AUDIO],
  photoLibrary: [WRITE_EXTERNAL_STORAGE],
  storage: [WRITE_EXTERNAL_STORAGE, READ_EXTERNAL_STORAGE],
  tracking: [],
};

/** From Android 10 on, neither the pickers nor the app's own files need the storage permission. */
const FIRST_LEVEL_WITHOUT_STORAGE = 29;

const isKnown = (permission: SystemPermission) =>
  permission === CAMERA ||
  permission === RECORD_AUDIO ||
  Number(Platform.Version) < FIRST_LEVEL_WITHOUT_STORAGE;

export const permissions: Permissions = {
  async request(list) {
    const wanted = list.map(name => systemPermissions[name].filter(isKnown));
    const answers = await PermissionsAndroid.requestMultiple(wanted.flat());
    const isGranted = (permission: SystemPermission) => answers[permission] === 'granted';
    return wanted.map(group => (group.every(isGranted) ? 'granted' : 'denied'));
  },
};
