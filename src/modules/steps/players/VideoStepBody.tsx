import { use, useRef, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { BUTTON_ROOM, HasFloatingButton } from '#/kit/buttons/FloatingButtonRoom';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { metrics } from '#/kit/theme/metrics';
import { FramePage } from '#/kit/web/FramePage';
import type { StepBodyProps } from '#/modules/learning';
import { device } from '#/platform/device';
import type { VideoStatus } from '#/platform/video/types';

import type { PlaybackReports } from './types';
import { needsWebmPlayer, WebmPlayer } from './WebmPlayer';

interface VideoStepBodyProps
  extends PlaybackReports, Pick<StepBodyProps, 'stepTitle' | 'isFullscreen' | 'screenOrientation'> {
  content: { type: 'regular' | 'embed'; url: string; isHls?: boolean };
}

const VideoError = ({ code }: { code?: number }) => (
  <EmptyContent
    text={code ? `Error code: ${code}` : i18n.t('something_went_wrong')}
    iconName="video"
    color={colors.white}
  />
);

function RegularVideo({ content, isFullscreen, validateStep, sendActivity }: VideoStepBodyProps) {
  const last = useRef({ isPlaying: false, isMuted: false });

  const reportStatus = ({
    didJustFinish,
    isPlaying,
    isMuted,
    positionMillis,
    durationMillis,
  }: VideoStatus) => {
    const before = last.current;
    last.current = { isPlaying, isMuted };
    if (didJustFinish) {
      validateStep?.();
      sendActivity?.('complete');
    }
    if (isMuted && !before.isMuted) sendActivity?.('mute');
    if (isPlaying && !before.isPlaying) sendActivity?.('play');
    if (!isPlaying && before.isPlaying && positionMillis !== durationMillis) sendActivity?.('pause');
  };

  const reportFullscreen = (update: 'presented' | 'dismissed') => {
    if (update === 'presented') sendActivity?.('fullscreen');
    else if (device.system === 'ios' && !isFullscreen) StatusBar.setHidden(false);
  };

  return (
    <VideoPlayer
      uri={content.url}
      isHls={content.isHls}
      fixAudio
      onPlaybackStatusUpdate={reportStatus}
      onFullscreenUpdate={reportFullscreen}
    />
  );
}

export function VideoStepBody(props: VideoStepBodyProps) {
  // A late response can bring another URL, which would restart playback.
  const [content] = useState(props.content);
  const [error, setError] = useState<{ code?: number }>();
  const hasButton = use(HasFloatingButton);
  const room = metrics.isLandscape(props.screenOrientation) ? styles.roomBeside : styles.roomAboveAndBelow;

  const renderPlayer = () => {
    if (error || !content.url) return <VideoError code={error?.code} />;
    if (content.type === 'embed') {
      return (
        <FramePage
          url={content.url}
          accessibilityLabel={props.stepTitle}
          isFramed={false}
          bounces={false}
          allowsFullscreenVideo
          onError={({ nativeEvent }) => setError(nativeEvent)}
        />
      );
    }
    if (needsWebmPlayer(content.url))
      return <WebmPlayer {...props} url={content.url} onError={() => setError({})} />;
    return <RegularVideo {...props} content={content} />;
  };
  return <View style={[styles.frame, hasButton && room]}>{renderPlayer()}</View>;
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden', backgroundColor: colors.black },
  roomAboveAndBelow: { paddingVertical: BUTTON_ROOM },
  roomBeside: { paddingHorizontal: BUTTON_ROOM },
});
