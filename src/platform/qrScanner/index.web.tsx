import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import type { QrScannerProps } from './types';

/** Large enough for a code at arm's length, small enough to scan several times a second. */
const SEARCHED_WIDTH = 640;
const PAUSE = 150;

const takePicture = (video: HTMLVideoElement, canvas: HTMLCanvasElement): ImageData | undefined => {
  const { videoWidth, videoHeight } = video;
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context || videoWidth === 0) return undefined;
  canvas.width = Math.min(videoWidth, SEARCHED_WIDTH);
  canvas.height = Math.round((videoHeight * canvas.width) / videoWidth);
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  return context.getImageData(0, 0, canvas.width, canvas.height);
};

/** Scans frames until the signal is aborted. */
const search = async (video: HTMLVideoElement, signal: AbortSignal, onRead: (text: string) => void) => {
  const { default: findCode } = await import('jsqr');
  const canvas = document.createElement('canvas');
  while (!signal.aborted) {
    const picture = takePicture(video, canvas);
    const code = picture && findCode(picture.data, picture.width, picture.height);
    if (code?.data) onRead(code.data);
    await new Promise(resolve => setTimeout(resolve, PAUSE));
  }
};

const scan = async (video: HTMLVideoElement, signal: AbortSignal, onRead: (text: string) => void) => {
  const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  const release = () => stream.getTracks().forEach(track => track.stop());
  if (signal.aborted) {
    release();
    return;
  }
  signal.addEventListener('abort', release);
  video.srcObject = stream;
  await video.play();
  await search(video, signal, onRead);
};

/** A back camera preview that scans for QR codes. */
export const QrScanner = ({ onRead, style }: QrScannerProps) => {
  const video = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent((text: string) => onRead(text));

  useEffect(() => {
    if (!video.current) return;
    const end = new AbortController();
    scan(video.current, end.signal, text => report(text)).catch((error: unknown) => {
      if (!end.signal.aborted) console.warn('The camera could not be read', error);
    });
    return () => end.abort();
  }, []);

  return (
    <View style={style}>
      <video ref={video} muted playsInline style={videoStyle} />
    </View>
  );
};

const videoStyle = { width: '100%', height: '100%', objectFit: 'cover' } as const;
