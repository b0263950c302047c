import { useVideoPlayer, type VideoPlayer, type VideoPlayerStatus, VideoView } from 'expo-video';
import {
  Component,
  type PropsWithChildren,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Platform } from 'react-native';

import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

import { getVideoPosition } from './shared';
import type { VideoHandle, VideoProps } from './types';

const STATUS_INTERVAL = 0.5;

/**
 * By default, Android buffers 50 seconds before anyone presses play, and a played video keeps up to 144 MB. A screen
 * full of videos runs out of memory. With less than 10 MB, files that store sound and picture apart never load.
 */
const UNPLAYED_BUFFER = { preferredForwardBufferDuration: 2, maxBufferBytes: 16_000_000 };

/** Without a size, the previous limit would stay. */
const PLAYED_BUFFER = { maxBufferBytes: 32_000_000 };

/** Android shows both unless they are set. The first restarts the video, the second does nothing. */
const BUTTONS = { showPrevious: false, showNext: false };

const RELOAD_TIME = 1000;

/** How Android reports a 4xx response, such as to an expired URL. */
const REFUSAL = /Response code: 4/;

/**
 * iOS may release a video while the app is in the background. The player reloads it when the app returns, so an
 * error is reported only if it lasts.
 */
function useLastingError(onError?: (message: string) => void) {
  const [error, setError] = useState<string>();
  const report = useEffectEvent((message: string) => onError?.(message));

  useEffect(() => {
    if (error === undefined) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = (state: ApplicationState) => {
      clearTimeout(timer);
      if (state === 'active') timer = setTimeout(() => report(error), RELOAD_TIME);
    };
    wait(appState.current());
    const unsubscribe = appState.subscribe(wait);
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [error]);

  return setError;
}

/** iOS shows the full-screen player above the app, even once its view is gone. */
const dismissFullscreen = (view: VideoView | null) => {
  if (Platform.OS === 'ios') view?.exitFullscreen().catch(() => {});
};

/**
 * Android plays full screen in another activity, so the app is in the background meanwhile. Reports the time
 * played there when the app returns or the player unmounts.
 */
function useBackgroundPlaytime(player: VideoPlayer, onPlayed?: (seconds: number) => void) {
  const report = useEffectEvent((seconds: number) => onPlayed?.(seconds));

  useEffect(() => {
    if (Platform.OS !== 'android') return;
    let played = 0;
    let playingSince: number | null = null;
    const count = (isPlaying: boolean) => {
      const now = performance.now();
      if (playingSince !== null) played += now - playingSince;
      playingSince = isPlaying ? now : null;
    };
    const reportPlayed = () => {
      count(false);
      const seconds = Math.round(played / 1000);
      played = 0;
      if (seconds > 0) report(seconds);
    };
    const update = () => {
      if (appState.current() === 'background') count(player.playing);
      else reportPlayed();
    };
    const subscription = player.addListener('playingChange', update);
    const unsubscribe = appState.subscribe(update);
    return () => {
      subscription.remove();
      unsubscribe();
      // An error in full screen removes the player before the app returns.
      reportPlayed();
    };
  }, [player]);
}

function NativeVideo({
  ref,
  uri,
  isHls = false,
  useNativeControls = true,
  isMuted = false,
  keepsOtherAudio = false,
  keepsScreenOn = true,
  contentFit = 'contain',
  onLoad,
  onError,
  onPlaybackStatusUpdate,
  onFullscreenUpdate,
  onPlayedInBackground,
  ...props
}: VideoProps) {
  const view = useRef<VideoView>(null);
  const [isFullscreen, setIsFullscreen] = useState(false);
  // The full-screen player always has them.
  const hasControls = useNativeControls || isFullscreen;
  const player = useVideoPlayer({ uri, contentType: isHls ? 'hls' : 'auto' }, created => {
    created.timeUpdateEventInterval = STATUS_INTERVAL;
    created.muted = isMuted;
    // Android's default raises voices with the speed.
    created.preservesPitch = true;
    if (Platform.OS === 'ios' && keepsOtherAudio) created.audioMixingMode = 'mixWithOthers';
    if (Platform.OS === 'android') created.bufferOptions = UNPLAYED_BUFFER;
    // By default, a player on Android keeps the screen on even before it is played.
    created.keepScreenOnWhilePlaying = keepsScreenOn && Platform.OS === 'ios';
  });

  useBackgroundPlaytime(player, onPlayedInBackground);

  const report = useEffectEvent((didJustFinish = false) =>
    onPlaybackStatusUpdate?.({
      isPlaying: player.playing && !didJustFinish,
      isBuffering: player.status === 'loading',
      isMuted: player.muted || player.volume === 0,
      didJustFinish,
      ...getVideoPosition(player.currentTime, player.duration),
    }),
  );

  const wasReady = useRef(false);
  const setError = useLastingError(onError);
  const readState = useEffectEvent((state: VideoPlayerStatus, message = '') => {
    if (state === 'readyToPlay') {
      wasReady.current = true;
      onLoad?.();
    }
    // The play button of Android's own controls resumes a video that has broken off.
    const canResume = wasReady.current && hasControls && !REFUSAL.test(message);
    if (Platform.OS === 'ios') setError(state === 'error' ? message : undefined);
    else if (state === 'error' && !canResume) onError?.(message);
    report();
  });

  useEffect(() => {
    wasReady.current = false;
    const subscriptions = [
      player.addListener('playingChange', ({ isPlaying }) => {
        // Also called when the native controls start the video.
        if (Platform.OS === 'android') {
          if (isPlaying) player.bufferOptions = PLAYED_BUFFER;
          player.keepScreenOnWhilePlaying = isPlaying && keepsScreenOn;
        }
        report();
      }),
      player.addListener('mutedChange', () => report()),
      player.addListener('volumeChange', () => report()),
      player.addListener('timeUpdate', () => report()),
      player.addListener('playToEnd', () => report(!player.loop)),
      player.addListener('statusChange', ({ status, error }) => readState(status, error?.message)),
    ];
    // A local file can be ready before the listener is added.
    readState(player.status);
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, [player, keepsScreenOn]);

  useImperativeHandle(
    ref,
    (): VideoHandle => ({
      play: () => player.play(),
      pause: () => player.pause(),
      stop() {
        player.pause();
        // Rewinding buffers the video again.
        if (Platform.OS === 'android') player.bufferOptions = UNPLAYED_BUFFER;
        player.currentTime = 0;
      },
      setLooping(isLooping) {
        player.loop = isLooping;
      },
      presentFullscreenPlayer: () => void view.current?.enterFullscreen(),
      dismissFullscreenPlayer: () => dismissFullscreen(view.current),
    }),
    [player],
  );

  // In a passive effect, the native view would already be gone.
  useLayoutEffect(() => {
    const shown = view.current;
    return () => dismissFullscreen(shown);
  }, []);

  const readFullscreen = (isPresented: boolean) => {
    setIsFullscreen(isPresented);
    onFullscreenUpdate?.(isPresented ? 'presented' : 'dismissed');
  };

  return (
    <VideoView
      ref={view}
      player={player}
      nativeControls={hasControls}
      contentFit={contentFit}
      // Android's default SurfaceView ignores rounded corners and shows through views above it.
      surfaceType="textureView"
      buttonOptions={BUTTONS}
      onFullscreenEnter={() => readFullscreen(true)}
      onFullscreenExit={() => readFullscreen(false)}
      {...props}
    />
  );
}

/** Android allows an app 100 players at a time. Creating another one throws, which would take down the screen. */
class PlayerBoundary extends Component<PropsWithChildren<Pick<VideoProps, 'onError'>>> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch() {
    this.props.onError?.('');
  }

  override render() {
    return !this.state.hasFailed && this.props.children;
  }
}

export const Video = (props: VideoProps) => (
  <PlayerBoundary onError={props.onError}>
    <NativeVideo {...props} />
  </PlayerBoundary>
);
