/*
 * Draws a themed fill over a track that stretches across its parent.
 */
import { StyleSheet, View } from 'react-native';

import { ThemedSurface } from '#/kit/theme/ThemedSurface';

interface ProgressBarProps {
  /** From 0 to 100. */
  progress?: number;
  backgroundColor?: string;
  height?: number;
  rounded?: boolean;
}

/**
 * `progress` becomes the fill's width as it is, so the caller keeps it within the range.
 */
export function ProgressBar({
  progress = 50,
  backgroundColor = '#ddd',
  height = 5,
  rounded = false,
}: ProgressBarProps) {
  // Shared by track and fill so that their ends match.
  const shape = { height, borderRadius: rounded ? height / 2 : 0 };
  return (
    <View style={[styles.track, shape, { backgroundColor }]}>
      <ThemedSurface style={[shape, { width: `${progress}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { alignSelf: 'stretch', alignItems: 'flex-start' },
});
