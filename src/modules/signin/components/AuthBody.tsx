import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';

interface AuthBodyProps {
  ref?: Ref<View>;
  isConnected: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The current step of the sign-in page. Leaves room for the offline banner. */
export function AuthBody({ ref, isConnected, style, children }: AuthBodyProps) {
  const bottomSpace = isConnected ? getBottomSpace() : 0;
  return (
    <View ref={ref} style={[styles.body, { paddingBottom: bottomSpace + metrics.GRIDx4 }, style]}>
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
});
