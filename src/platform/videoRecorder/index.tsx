import { CameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';

import { keepAwakeDuring } from '#/platform/keepAwake/keepAwakeDuring';
import type { GetRecordingType, VideoRecorderProps } from './types';

/** On Android, "auto" turns it on even if the camera can't do it, and recording fails. Expo SDK 58 asks the camera. */
const STABILIZATION = Platform.OS === 'android' ? 'off' : 'auto';

/** A camera preview that can record. Camera and microphone permissions must already be granted. */
export function VideoRecorder({ ref, cameraType, style }: VideoRecorderProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({
    async record(maxSeconds) {
      if (!camera.current) throw new Error('The camera is not open');
      // Many browsers can't play HEVC, the default on iOS.
      const recording = camera.current.recordAsync({ maxDuration: maxSeconds, codec: 'avc1' });
      const video = await keepAwakeDuring(recording);
      if (!video) throw new Error('The camera recorded nothing');
      return video.uri;
    },
    stop: () => camera.current?.stopRecording(),
  }));
  return (
    <CameraView
      ref={camera}
      mode="video"
      facing={cameraType}
      ratio="4:3"
      videoQuality="480p"
      videoStabilizationMode={STABILIZATION}
      style={style}
    />
  );
}

/** A recorded file always has an extension. */
export const getRecordingType: GetRecordingType = async () => undefined;
