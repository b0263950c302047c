import type { Ref } from 'react';
import type { ViewProps } from 'react-native';

export interface VideoStatus {
  isPlaying: boolean;
  /** It plays as soon as it has the data. */
  isBuffering: boolean;
  isMuted: boolean;
  didJustFinish: boolean;
  /** At the end exactly the duration. */
  positionMillis: number;
  durationMillis: number;
}

export interface VideoHandle {
  play(): void;
  pause(): void;
  /** Back to the beginning, not playing. */
  stop(): void;
  setLooping(isLooping: boolean): void;
  presentFullscreenPlayer(): void;
}

export interface VideoProps extends ViewProps {
  ref?: Ref<VideoHandle>;
  uri: string;
  /** The address is a streaming list. */
  isHls?: boolean;
  useNativeControls?: boolean;
  onLoad?(): void;
  /** The reason may be empty. */
  onError?(message: string): void;
  onPlaybackStatusUpdate?(status: VideoStatus): void;
  onFullscreenUpdate?(update: 'presented' | 'dismissed'): void;
}
