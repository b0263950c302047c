import { useFocusEffect } from '@react-navigation/native';
import { type PropsWithChildren, useCallback, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { focus } from '#/platform/focus';

/** The main landmark around a screen's content. It takes the focus when the screen comes to the front. */
export function ScreenMain({ children }: PropsWithChildren) {
  const ref = useRef<View>(null);
  useFocusEffect(
    useCallback(() => {
      if (ref.current) focus.moveInto(ref.current);
    }, []),
  );
  return (
    <View ref={ref} role="main" style={styles.main}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  main: { flex: 1 },
});
