import { alerts } from '#/platform/alerts';
import { permissions as system } from '#/platform/permissions';
import { pickers } from '#/platform/pickers';

import { CrashReporter } from './CrashReporter';
import { mediaPicker } from './MediaPicker';
import { ToastService } from './ToastService';

const { launchCamera, launchImageLibrary } = mediaPicker;

const request = jest.spyOn(system, 'request');
const showAlert = jest.spyOn(alerts, 'show');
const showToast = jest.spyOn(ToastService, 'showError');
const report = jest.spyOn(CrashReporter, 'captureException');
const pickMedia = jest.spyOn(pickers, 'pickMedia');
const captureMedia = jest.spyOn(pickers, 'captureMedia');

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  request.mockImplementation(async list => list.map(() => 'granted'));
  showAlert.mockImplementation();
});

it.each([
  ['image/png', 'image'],
  ['video/mp4', 'video'],
  [undefined, 'video'],
])('returns a picked %s file as %s, with its upload metadata', async (mimeType, type) => {
  pickMedia.mockResolvedValue({ uri: 'blob:1', name: 'boots', type: mimeType, size: 5 });
  const picked = await launchImageLibrary({ mediaType: 'mixed', videoMaxDuration: 300, displayError: true });
  expect(picked).toEqual({ uri: 'blob:1', name: 'boots', type, mimeType });
  expect(pickMedia).toHaveBeenCalledWith({ mediaType: 'mixed', videoMaxDuration: 300 });
});

it('asks for the microphone only to record, and returns null on cancel', async () => {
  captureMedia.mockResolvedValue(null);
  expect(await launchCamera({ mediaType: 'photo' })).toBeNull();
  expect(request).toHaveBeenLastCalledWith(['camera']);
  expect(await launchCamera({ mediaType: 'video', durationLimit: 300 })).toBeNull();
  expect(request).toHaveBeenLastCalledWith(['camera', 'microphone']);
  expect(captureMedia).toHaveBeenLastCalledWith({ mediaType: 'video', durationLimit: 300 });
});

describe.each([
  {
    source: 'library',
    launch: launchImageLibrary,
    refusal: 'Access to the photos or media has been denied.',
    failure: 'Failed on launchImageLibrary: Disk is full',
  },
  {
    source: 'camera',
    launch: launchCamera,
    refusal: 'Access to the camera has been denied.',
    failure: 'Failed on camera: Disk is full',
  },
])('the $source', ({ launch, refusal, failure }) => {
  it('opens only with permission', async () => {
    request.mockResolvedValue(['denied']);
    await expect(launch({ mediaType: 'photo' })).rejects.toThrow('permission_denied');
    expect(showAlert).not.toHaveBeenCalled();
    await expect(launch({ mediaType: 'photo', displayError: true })).rejects.toThrow('permission_denied');
    expect(showAlert).toHaveBeenCalledWith({
      title: 'Oooopss',
      message: refusal,
      buttons: [{ text: 'Ok' }],
      cancelable: true,
    });
    expect(pickMedia).not.toHaveBeenCalled();
    expect(captureMedia).not.toHaveBeenCalled();
  });

  it('reports failures, and displays them on request', async () => {
    pickMedia.mockRejectedValue(new Error('Disk is full'));
    captureMedia.mockRejectedValue(new Error('Disk is full'));
    await expect(launch({ mediaType: 'photo' })).rejects.toThrow(failure);
    expect(showToast).not.toHaveBeenCalled();
    await expect(launch({ mediaType: 'photo', displayError: true })).rejects.toThrow(failure);
    expect(showToast).toHaveBeenCalledTimes(1);
    expect(report.mock.calls).toEqual([[failure], [failure]]);
  });
});

it.each([
  ['camera_unavailable', 'Failed on camera: camera_unavailable'],
  ['others', 'Failed on camera: Disk is full'],
])('reports a picker error with the code %s as "%s"', async (code, message) => {
  captureMedia.mockRejectedValue(Object.assign(new Error('Disk is full'), { code }));
  await expect(launchCamera({ mediaType: 'photo' })).rejects.toThrow(message);
});
