import { StyleSheet, View } from 'react-native';

import { Loader } from '#/kit/feedback/Loader';

/** Covers its parent and blocks touches while loading. */
export function OverlayLoader({ show = false }: { show?: boolean }) {
  if (!show) return null;
  return (
    <View style={styles.cover}>
      <Loader />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(255, 255, 255, 0.85)', zIndex: 10 },
});
