import { NavigationContext } from '@react-navigation/native';
import { type RefObject, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, type StyleProp, View, type ViewStyle } from 'react-native';

import { colors, systemColors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { EventBus } from '#/core/services/EventBus';
import { useOnReconnect } from '#/core/store/useOnReconnect';
import { Pressable } from '#/kit/buttons/Pressable';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { Icon } from '#/kit/theme/Icon';
import { appState } from '#/platform/appState';
import { device } from '#/platform/device';
import { Video } from '#/platform/video';
import type { VideoHandle, VideoProps, VideoStatus } from '#/platform/video/types';

import { getMediaErrorText } from './mediaErrors';
import { HAS_SILENT_MODE, useSilentModeAudio } from './useSilentModeAudio';

type VideoId = string | number;

export interface VideoPlayerProps extends Omit<VideoProps, 'ref' | 'id'> {
  /** Plays sound even when an iPhone is in silent mode. */
  fixAudio?: boolean;
  /** Starts by itself, unless another screen covers it. */
  shouldPlay?: boolean;
  isLooping?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** A poster that plays only in the system's full-screen player. */
  displayOnlyInFullScreen?: boolean;
  borderRadius?: number;
  isTheVideoInSmallSize?: boolean;
  /** Only one video of a list plays at a time; each calls this when it starts. */
  changeIdOfCurrentVideo?: (id: VideoId | undefined) => void;
  videoCurrentlyPlayingIdRef?: RefObject<VideoId | null>;
  id?: VideoId;
  resetOnFinish?: boolean;
}

/** On these two, a video starts only from the app's play button. */
const NEEDS_TAP_TO_PLAY = device.system === 'ios' && /^14\.[01]/.test(device.systemVersion);

const ICON_SIZE = device.isTablet ? 90 : 60;

const PlayOverlay = ({ isSmall }: { isSmall: boolean }) => (
  <View style={[StyleSheet.absoluteFill, styles.overlay]}>
    <Icon
      name={isSmall ? 'play-solid' : 'play_circle'}
      size={isSmall ? 20 : ICON_SIZE}
      color={colors.white}
    />
  </View>
);

export function VideoPlayer({
  uri,
  fixAudio = false,
  shouldPlay = false,
  isLooping = false,
  containerStyle,
  displayOnlyInFullScreen = false,
  borderRadius = 0,
  isTheVideoInSmallSize = false,
  changeIdOfCurrentVideo,
  videoCurrentlyPlayingIdRef,
  id,
  resetOnFinish = false,
  ...props
}: VideoPlayerProps) {
  const video = useRef<VideoHandle>(null);
  const lastStatus = useRef<VideoStatus>(undefined);
  const [isLoading, setIsLoading] = useState(true);
  const [isPressed, setIsPressed] = useState(false);
  const [failure, setFailure] = useState<{ uri: string; reason: string }>();
  const [isAudioReady, setIsAudioReady] = useState(!fixAudio || !HAS_SILENT_MODE);
  // A video that starts by itself is playing when the silent sound ends.
  useSilentModeAudio(fixAudio, () => setIsAudioReady(true), shouldPlay);

  const fail = (reason: string) => {
    setFailure({ uri, reason });
    // The next try starts anew.
    setIsLoading(true);
    setIsPressed(false);
  };
  const retry = () => setFailure(undefined);
  useOnReconnect(retry);

  const navigation = use(NavigationContext);

  const playByItself = () => {
    const isOnTop = navigation?.isFocused() ?? true;
    // On Android, a video can also load in the background, such as when the connection returns.
    if (shouldPlay && isOnTop && appState.current() !== 'background') video.current?.play();
  };
  const start = useEffectEvent(() => {
    if (isLooping) video.current?.setLooping(true);
    playByItself();
  });

  useEffect(() => {
    if (!isLoading) start();
  }, [isLoading]);

  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.STOP_VIDEO, () => video.current?.stop());
    return () => EventBus.remove(subscription);
  }, []);

  /** A background loop has no controls to restart it with. */
  const resumeLoop = () => {
    if (isLooping) playByItself();
  };
  useFocusChange(isFocused => {
    if (isFocused) {
      // The connection may have been lost too briefly to be noticed.
      retry();
      resumeLoop();
      return;
    }
    // Also if it isn't playing yet: it may still be loading.
    video.current?.pause();
    video.current?.dismissFullscreenPlayer();
  });

  // The system pauses videos in the background.
  const returnToApp = useEffectEvent(resumeLoop);
  useEffect(() => appState.subscribe(state => state === 'active' && returnToApp()), []);

  const keepOnePlaying = (status: VideoStatus, previous?: VideoStatus) => {
    if (!status.isPlaying || !changeIdOfCurrentVideo) return;
    // A resumed video must become the current one too, or it would pause itself immediately.
    const isStarted = status.positionMillis === 0 || (!previous?.isPlaying && !previous?.isBuffering);
    const current = videoCurrentlyPlayingIdRef?.current;
    if (isStarted) changeIdOfCurrentVideo(id);
    else if (current && current !== id) video.current?.stop();
  };

  const handleStatus = (status: VideoStatus) => {
    const previous = lastStatus.current;
    lastStatus.current = status;
    if (resetOnFinish && status.didJustFinish) video.current?.stop();
    keepOnePlaying(status, previous);
  };

  const leaveFullscreen = () => {
    if (!displayOnlyInFullScreen) return;
    video.current?.pause();
    setIsPressed(false);
  };

  const press = () => {
    if (isPressed) return;
    setIsPressed(true);
    if (displayOnlyInFullScreen) {
      changeIdOfCurrentVideo?.(id);
      video.current?.presentFullscreenPlayer();
    }
    video.current?.play();
  };

  if (failure?.uri === uri) {
    return (
      <View style={[styles.frame, containerStyle]}>
        <EmptyContent text={getMediaErrorText(failure.reason)} iconName="video" color="#fff" />
      </View>
    );
  }

  const needsTap = NEEDS_TAP_TO_PLAY && !shouldPlay;
  const hasOverlay = !isLoading && (displayOnlyInFullScreen || (needsTap && !isPressed));
  const content = (
    <>
      {isAudioReady && (
        <Video
          ref={video}
          uri={uri}
          keepsOtherAudio={shouldPlay}
          keepsScreenOn={!isLooping}
          // A poster plays in full screen only.
          useNativeControls={!displayOnlyInFullScreen}
          onLoad={() => setIsLoading(false)}
          onError={fail}
          onPlaybackStatusUpdate={handleStatus}
          onFullscreenUpdate={update => update === 'dismissed' && leaveFullscreen()}
          onPlayedInBackground={seconds => EventBus.emit(EventBus.EVENTS.VIDEO_PLAYED_IN_BACKGROUND, seconds)}
          style={[styles.video, { borderRadius }, isLoading && styles.hidden]}
          {...props}
        />
      )}
      {isLoading && <Loader cover color={colors.white} />}
      {hasOverlay && <PlayOverlay isSmall={isTheVideoInSmallSize} />}
    </>
  );

  const frameStyle = [styles.frame, containerStyle];
  // A touchable would hide the player's own controls from screen readers.
  if (!needsTap && !displayOnlyInFullScreen) return <View style={frameStyle}>{content}</View>;
  return (
    <Pressable role="button" aria-label={i18n.t('step_types.video')} style={frameStyle} onPress={press}>
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, backgroundColor: '#000' },
  video: { flex: 1, overflow: 'hidden' },
  hidden: { opacity: 0 },
  overlay: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: systemColors.loadingTransparentBackground,
  },
});
