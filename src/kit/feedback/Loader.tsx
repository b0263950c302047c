/*
 * Centres a spinner, either in the free space of its parent or on top of it.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';

import { ThemedSpinner } from './ThemedSpinner';

interface LoaderProps {
  color?: string;
  /** Overlays the parent instead of filling its free space. */
  cover?: boolean;
}

export const Loader = memo(function Loader({ color = colors.text, cover = false }: LoaderProps) {
  // A covering loader leaves the layout flow, so its siblings keep their places. It sets no
  // background and they stay visible.
  return (
    <View style={[styles.container, cover ? StyleSheet.absoluteFill : styles.fill]}>
      <ThemedSpinner color={color} />
    </View>
  );
});

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  fill: { flex: 1 },
});
