import type { Permission, Permissions } from './types';

const askForDevices = async (constraints: MediaStreamConstraints) => {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    stream.getTracks().forEach(track => track.stop());
    return true;
  } catch {
    return false;
  }
};

const DEVICES: Permission[] = ['camera', 'microphone'];

export const permissions: Permissions = {
  async request(list) {
    const [video, audio] = DEVICES.map(name => list.includes(name));
    const isGranted = video || audio ? await askForDevices({ video, audio }) : true;
    return list.map(name => (DEVICES.includes(name) && !isGranted ? 'denied' : 'granted'));
  },
};
