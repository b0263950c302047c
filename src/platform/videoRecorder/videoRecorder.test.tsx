import { render } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';
import { createRef } from 'react';

import * as keepAwake from '#/platform/keepAwake';
import type { VideoRecorderHandle } from './types';
import { VideoRecorder } from './index';

it('keeps the screen on while it records', async () => {
  const recording = Promise.resolve({ uri: 'file:///video.mov' });
  jest.spyOn(CameraView.prototype, 'recordAsync').mockReturnValue(recording);
  const keepAwakeDuring = jest.spyOn(keepAwake, 'keepAwakeDuring');
  const recorder = createRef<VideoRecorderHandle>();
  render(<VideoRecorder ref={recorder} cameraType="front" />);
  expect(await recorder.current?.record(300)).toBe('file:///video.mov');
  expect(keepAwakeDuring).toHaveBeenCalledWith(recording);
});
