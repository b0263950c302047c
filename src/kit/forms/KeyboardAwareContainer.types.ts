import type { ReactNode, Ref } from 'react';
import type { ScrollView, ScrollViewProps, StyleProp, TextInput, ViewStyle } from 'react-native';

export interface KeyboardAwareContainerProps {
  children: ReactNode;
  /** The content container's style. */
  style?: StyleProp<ViewStyle>;
  scrollViewProps?: ScrollViewProps;
  ref?: Ref<ScrollView>;
  /** iOS: inputs to keep fully above the keyboard, not just their current line. */
  getTextInputRefs?: () => (TextInput | null | undefined)[] | void;
}
