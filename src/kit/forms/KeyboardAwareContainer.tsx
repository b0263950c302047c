import { KeyboardAvoidingView, ScrollView, StyleSheet } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import type { KeyboardAwareContainerProps } from './KeyboardAwareContainer.types';

const SCREEN_OFFSET = metrics.getScreenOffset();

/** A scrolling form whose focused field stays visible above the keyboard. */
export function KeyboardAwareContainer({
  children,
  style,
  scrollViewProps,
  keyboardVerticalOffset = SCREEN_OFFSET,
  keyboardAvoidingViewStyle = styles.avoidingView,
  ref,
}: KeyboardAwareContainerProps) {
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={keyboardVerticalOffset}
      style={keyboardAvoidingViewStyle}
    >
      <ScrollView {...scrollViewProps} ref={ref} contentContainerStyle={style}>
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  avoidingView: { flex: 1 },
});
