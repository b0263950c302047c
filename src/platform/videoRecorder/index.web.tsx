import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';

import { recordVideo } from '#/platform/browser/camera';
import { createCopyUrl } from '#/platform/browser/copies';
import type { CameraType, GetRecordingType, VideoRecorderProps } from './types';

const openCamera = (cameraType: CameraType) =>
  navigator.mediaDevices.getUserMedia({
    audio: true,
    video: { facingMode: cameraType === 'front' ? 'user' : 'environment', width: 640, height: 480 },
  });

/** A camera preview that can record. */
export function VideoRecorder({ ref, cameraType, style }: VideoRecorderProps) {
  const video = useRef<HTMLVideoElement>(null);
  const stream = useRef<Promise<MediaStream>>(undefined);
  const stopRecording = useRef<() => void>(undefined);

  useEffect(() => {
    const preview = video.current;
    const opening = openCamera(cameraType);
    stream.current = opening;
    const shown = opening.then(
      opened => {
        if (preview && stream.current === opening) preview.srcObject = opened;
        return opened;
      },
      (error: unknown) => console.warn('The camera could not be opened', error),
    );
    // Ending the tracks also ends a recording.
    return () => void shown.then(opened => opened?.getTracks().forEach(track => track.stop()));
  }, [cameraType]);

  useImperativeHandle(ref, () => ({
    async record(maxSeconds) {
      const stopped = new Promise<void>(resolve => (stopRecording.current = resolve));
      const opened = await stream.current;
      if (!opened) throw new Error('The camera is not open');
      const { recording, stop } = recordVideo(opened, maxSeconds);
      void stopped.then(stop);
      const { content } = await recording;
      if (content.size === 0) throw new Error('The camera recorded nothing');
      return createCopyUrl(content);
    },
    stop: () => stopRecording.current?.(),
  }));

  const transform = cameraType === 'front' ? 'scaleX(-1)' : undefined;
  return (
    <View style={style}>
      <video ref={video} autoPlay muted playsInline style={{ ...videoStyle, transform }} />
    </View>
  );
}

export const getRecordingType: GetRecordingType = async uri => (await (await fetch(uri)).blob()).type;

// Not cropped, so that the preview shows all that is recorded.
const videoStyle = { position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' } as const;
