import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { nativeTouches } from '#/kit/media/nativeTouches';
import { VideoPlayer, type VideoPlayerProps } from '#/kit/media/VideoPlayer';
import { metrics } from '#/kit/theme/metrics';

import type { Attachment } from '../../types';
import { useContentWidth } from '../layout';

/** Shared by the videos of a talk, so that only one of them plays. */
export type PlayingVideo = Pick<VideoPlayerProps, 'changeIdOfCurrentVideo' | 'videoCurrentlyPlayingIdRef'>;

const SMALL_SIDE = 94;
const SINGLE_HEIGHT = 140;

interface MessageVideoAttachmentProps {
  video: Attachment;
  isOnlyOneFile: boolean;
  playingVideo?: PlayingVideo;
}

export const MessageVideoAttachment = memo(function MessageVideoAttachment({
  video,
  isOnlyOneFile,
  playingVideo,
}: MessageVideoAttachmentProps) {
  const width = useContentWidth();
  return (
    <View
      {...nativeTouches}
      style={[styles.frame, isOnlyOneFile ? { width, height: SINGLE_HEIGHT } : styles.small]}
    >
      <VideoPlayer
        {...playingVideo}
        uri={video.url ?? ''}
        id={video.id ?? video.tempId}
        resetOnFinish
        borderRadius={metrics.GRIDx1}
        displayOnlyInFullScreen={!isOnlyOneFile}
        isTheVideoInSmallSize={!isOnlyOneFile}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { borderRadius: metrics.GRIDx1, overflow: 'hidden' },
  small: { width: SMALL_SIDE, height: SMALL_SIDE },
});
