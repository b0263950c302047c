import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type CameraType = 'front' | 'back';

export interface VideoRecorderHandle {
  /** Records at about 480p. Resolves with the file's URI once it is stopped or reaches the limit. */
  record(maxSeconds: number): Promise<string>;
  stop(): void;
}

export interface VideoRecorderProps {
  ref: Ref<VideoRecorderHandle>;
  cameraType: CameraType;
  style?: StyleProp<ViewStyle>;
}

/** The media type of a recording whose URI has no extension. */
export type GetRecordingType = (uri: string) => Promise<string | undefined>;
