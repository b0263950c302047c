import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';

interface AuthBodyProps {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Phones in landscape are shorter than this. */
const SHORT_HEIGHT = 480;

/** The column that holds the current step of the sign-in page. */
export function AuthBody({ ref, style, children }: AuthBodyProps) {
  const paddingBottom = useBottomInset() + metrics.GRIDx4;
  const isNarrow = useIsNarrow();
  const isShort = useWindowDimensions().height < SHORT_HEIGHT;
  return (
    <View
      ref={ref}
      collapsable={false}
      style={[styles.body, (isNarrow || isShort) && styles.compact, { paddingBottom }, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  body: {
    ...metrics.LOGIN_INPUT_WIDTH,
    flexGrow: 1,
    alignSelf: 'center',
    // Not scaled up on tablets, where the longest form has to fit in landscape.
    paddingTop: 40,
  },
  compact: { paddingTop: metrics.GRIDx4 },
});
