import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';

import { files } from '#/platform/files';
import { getVideoPosition } from './shared';
import type { VideoHandle, VideoProps } from './types';

const STREAMING_LIST = /\.m3u8(?:$|[?#])/i;
const FULLSCREEN_EVENT = 'fullscreenchange';
const STREAMING_TYPE = 'application/vnd.apple.mpegurl';

/** Browsers allow autoplay only when muted. */
async function play(video: HTMLVideoElement) {
  try {
    await video.play();
  } catch (error) {
    if (!(error instanceof DOMException) || error.name !== 'NotAllowedError') return;
    video.muted = true;
    await video.play().catch(() => {});
  }
}

/** Attaches the source and returns a cleanup function. */
async function load(video: HTMLVideoElement, uri: string, isHls: boolean, onError: (reason: Error) => void) {
  const url = await files.displayUri(uri);
  if (!isHls || video.canPlayType(STREAMING_TYPE)) {
    video.src = url;
    return () => video.removeAttribute('src');
  }
  const { default: Hls } = await import('hls.js');
  const stream = new Hls();
  stream.on(Hls.Events.ERROR, (_event, { fatal, error }) => fatal && onError(error));
  stream.loadSource(url);
  stream.attachMedia(video);
  return () => stream.destroy();
}

export function Video({
  ref,
  uri,
  isHls = STREAMING_LIST.test(uri),
  useNativeControls = true,
  isMuted = false,
  keepsOtherAudio,
  contentFit = 'contain',
  onLoad,
  onError,
  onPlaybackStatusUpdate,
  onFullscreenUpdate,
  ...props
}: VideoProps) {
  const element = useRef<HTMLVideoElement>(null);
  const [isFullscreen, setIsFullscreen] = useState(false);

  const fail = (reason: unknown) => {
    // Browser errors aren't user-facing.
    console.warn('The video cannot be played', reason);
    onError?.('');
  };
  const failLoading = useEffectEvent(fail);

  useEffect(() => {
    const video = element.current;
    if (!video) return;
    const loading = load(video, uri, isHls, reason => failLoading(reason));
    loading.catch((reason: unknown) => failLoading(reason));
    return () => void loading.then(unload => unload()).catch(() => {});
  }, [uri, isHls]);

  const report = (didJustFinish = false) => {
    const video = element.current;
    if (!video) return;
    onPlaybackStatusUpdate?.({
      isPlaying: !video.paused && !video.ended,
      isBuffering: !video.paused && video.readyState < video.HAVE_FUTURE_DATA,
      isMuted: video.muted || video.volume === 0,
      didJustFinish,
      ...getVideoPosition(video.currentTime, video.duration),
    });
  };

  const readFullscreen = useEffectEvent(() => {
    const isPresented = document.fullscreenElement === element.current;
    setIsFullscreen(isPresented);
    onFullscreenUpdate?.(isPresented ? 'presented' : 'dismissed');
  });

  useEffect(() => {
    const video = element.current;
    const listener = () => readFullscreen();
    video?.addEventListener(FULLSCREEN_EVENT, listener);
    return () => video?.removeEventListener(FULLSCREEN_EVENT, listener);
  }, []);

  useImperativeHandle(
    ref,
    (): VideoHandle => ({
      play: () => void (element.current && play(element.current)),
      pause: () => element.current?.pause(),
      stop() {
        if (!element.current) return;
        element.current.pause();
        element.current.currentTime = 0;
      },
      setLooping(isLooping) {
        if (element.current) element.current.loop = isLooping;
      },
      presentFullscreenPlayer() {
        const video = element.current;
        // If the browser denies full screen, report it as exited.
        video?.requestFullscreen().catch(() => video.dispatchEvent(new Event(FULLSCREEN_EVENT)));
      },
      dismissFullscreenPlayer() {
        if (element.current && document.fullscreenElement === element.current) void document.exitFullscreen();
      },
    }),
    [],
  );

  return (
    <View {...props}>
      <video
        ref={element}
        // The full-screen player always has its controls.
        controls={useNativeControls || isFullscreen}
        muted={isMuted}
        playsInline
        preload="metadata"
        style={{ ...videoStyle, objectFit: contentFit }}
        onLoadedMetadata={onLoad}
        onError={() => element.current?.hasAttribute('src') && fail(element.current.error)}
        onPlay={() => report()}
        onPlaying={() => report()}
        onPause={() => report()}
        onWaiting={() => report()}
        onVolumeChange={() => report()}
        onTimeUpdate={() => report()}
        onEnded={() => report(true)}
      />
    </View>
  );
}

const videoStyle = { width: '100%', height: '100%' };
