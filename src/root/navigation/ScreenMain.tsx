import { useIsFocused } from '@react-navigation/native';
import { type PropsWithChildren, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { focus } from '#/platform/focus';

import { withErrorBoundary } from './ScreenErrorBoundary';

/** The main landmark around a screen's content. It takes the focus when the screen comes to the front. */
function ScreenMain({ children }: PropsWithChildren) {
  const ref = useRef<View>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    // Inactive tabs stay on the page, behind the active one.
    if (ref.current && !isFocused) return focus.suspend(ref.current);
  }, [isFocused]);
  useEffect(() => {
    if (ref.current && isFocused) focus.moveInto(ref.current);
  }, [isFocused]);
  return (
    // Without a native view, there would be nothing to take the focus.
    <View ref={ref} role="main" collapsable={false} style={styles.main}>
      {children}
    </View>
  );
}

/** A navigator's `screenLayout`. */
export const withMain: typeof withErrorBoundary = props => (
  <ScreenMain>{withErrorBoundary(props)}</ScreenMain>
);

const styles = StyleSheet.create({
  main: { flex: 1 },
});
