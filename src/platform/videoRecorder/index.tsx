import { CameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';

import { keepAwakeDuring } from '#/platform/keepAwake';
import type { GetRecordingType, VideoRecorderProps } from './types';

/** iOS calls its 640 by 480 preset "4:3". */
const QUALITY = Platform.OS === 'ios' ? '4:3' : '480p';

/** A camera preview that can record. Camera and microphone permissions must already be granted. */
export function VideoRecorder({ ref, cameraType, style }: VideoRecorderProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({
    async record(maxSeconds) {
      if (!camera.current) throw new Error('The camera is not open');
      const video = await keepAwakeDuring(camera.current.recordAsync({ maxDuration: maxSeconds }));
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
      videoQuality={QUALITY}
      videoStabilizationMode="auto"
      style={style}
    />
  );
}

/** A recorded file always has an extension. */
export const getRecordingType: GetRecordingType = async () => undefined;
