import type { ReactNode, Ref } from 'react';
import type { ScrollView, ScrollViewProps, StyleProp, TextInput, ViewStyle } from 'react-native';

export interface KeyboardAwareContainerProps {
  children: ReactNode;
  /** Of the scrolled content. */
  style?: StyleProp<ViewStyle>;
  scrollViewProps?: ScrollViewProps;
  ref?: Ref<ScrollView>;
  /** Android: from the top of the screen to the top of the container. */
  keyboardVerticalOffset?: number;
  /** Android */
  keyboardAvoidingViewStyle?: StyleProp<ViewStyle>;
  /** iOS: the inputs to keep above the keyboard as a whole, not only their line in use. */
  getTextInputRefs?: () => (TextInput | null | undefined)[] | void;
}
