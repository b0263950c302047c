import { Camera } from 'expo-camera';
import { requestMediaLibraryPermissionsAsync } from 'expo-image-picker';
import { requestTrackingPermissionsAsync } from 'expo-tracking-transparency';

import type { Permission, PermissionAnswer, Permissions } from './types';

const readAnswer = ({ granted }: { granted: boolean }): PermissionAnswer => (granted ? 'granted' : 'denied');

const askForLibrary = async () => {
  const answer = await requestMediaLibraryPermissionsAsync();
  return answer.accessPrivileges === 'limited' ? 'limited' : readAnswer(answer);
};

const ask: Record<Permission, () => Promise<PermissionAnswer>> = {
  camera: async () => readAnswer(await Camera.requestCameraPermissionsAsync()),
  microphone: async () => readAnswer(await Camera.requestMicrophonePermissionsAsync()),
  photoLibrary: askForLibrary,
  storage: async () => 'granted',
  tracking: async () => readAnswer(await requestTrackingPermissionsAsync()),
};

export const permissions: Permissions = {
  async request(list) {
    const answers: PermissionAnswer[] = [];
    // The system shows one prompt at a time.
    for (const permission of list) answers.push(await ask[permission]());
    return answers;
  },
};
