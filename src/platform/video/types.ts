import type { Ref } from 'react';
import type { ViewProps } from 'react-native';

export interface VideoStatus {
  isPlaying: boolean;
  /** Playback resumes as soon as there is data. */
  isBuffering: boolean;
  isMuted: boolean;
  didJustFinish: boolean;
  /** Equals the duration at the end. */
  positionMillis: number;
  durationMillis: number;
}

export interface VideoHandle {
  play(): void;
  pause(): void;
  /** Pauses and rewinds. */
  stop(): void;
  setLooping(isLooping: boolean): void;
  presentFullscreenPlayer(): void;
  /** Does nothing on Android, where a tapped notification closes the full-screen player. */
  dismissFullscreenPlayer(): void;
}

export interface VideoProps extends ViewProps {
  ref?: Ref<VideoHandle>;
  uri: string;
  /** The URL is an HLS playlist. */
  isHls?: boolean;
  useNativeControls?: boolean;
  /** Starts without sound. */
  isMuted?: boolean;
  /** iOS only: the music of other apps plays on. */
  keepsOtherAudio?: boolean;
  /** Keeps the phone from locking itself while the video plays. Default: true. */
  keepsScreenOn?: boolean;
  contentFit?: 'contain' | 'cover';
  onLoad?(): void;
  /** The reason may be empty. */
  onError?(message: string): void;
  onPlaybackStatusUpdate?(status: VideoStatus): void;
  onFullscreenUpdate?(update: 'presented' | 'dismissed'): void;
  /** On Android, the app is in the background while a video is in full screen. */
  onPlayedInBackground?(seconds: number): void;
}
