import { createContext, type PropsWithChildren, use } from 'react';
import { StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

/** The button with its margins. */
export const BUTTON_ROOM = metrics.FAB_SIZE + 2 * metrics.GRIDx2;

/** Provided by a screen whose floating button lies over its content. */
export const HasFloatingButton = createContext(false);

/** Keeps an embedded page, whose own controls may be in any corner, clear of the floating button. */
export function FloatingButtonRoom({ children }: PropsWithChildren) {
  const hasButton = use(HasFloatingButton);
  const room = metrics.isLandscape(useScreenOrientation()) ? styles.roomBeside : styles.roomBelow;
  return <View style={[styles.page, hasButton && room]}>{children}</View>;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  roomBeside: { paddingEnd: BUTTON_ROOM },
  roomBelow: { paddingBottom: BUTTON_ROOM },
});
