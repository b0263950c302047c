import { render } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';
import { createRef } from 'react';

import * as keepAwake from '#/platform/keepAwake';
import type { VideoRecorderHandle } from './types';
import { VideoRecorder } from './index';

it('records in 480p for any browser, and keeps the screen on meanwhile', async () => {
  const recording = Promise.resolve({ uri: 'file:///video.mov' });
  const recordAsync = jest.spyOn(CameraView.prototype, 'recordAsync').mockReturnValue(recording);
  const keepScreenOn = jest.spyOn(keepAwake, 'keepAwake');
  const recorder = createRef<VideoRecorderHandle>();
  const { UNSAFE_getByType } = render(<VideoRecorder ref={recorder} cameraType="front" />);
  expect(await recorder.current?.record(300)).toBe('file:///video.mov');
  expect(keepScreenOn).toHaveBeenCalledTimes(1);
  // On iOS, "4:3" is the camera's full quality.
  expect(UNSAFE_getByType(CameraView).props.videoQuality).toBe('480p');
  expect(recordAsync).toHaveBeenCalledWith({ maxDuration: 300, codec: 'avc1' });
});
