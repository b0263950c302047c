import type { ReactNode, Ref } from 'react';
import type { StyleProp, TextInput, ViewStyle } from 'react-native';

import type { ScrollViewHandle, ScrollViewProps } from '#/kit/lists/ScrollView';

export interface KeyboardAwareContainerProps {
  children: ReactNode;
  /** The content container's style. */
  style?: StyleProp<ViewStyle>;
  scrollViewProps?: ScrollViewProps;
  ref?: Ref<ScrollViewHandle>;
  /** iOS: inputs to keep fully above the keyboard, not just their current line. */
  getTextInputRefs?: () => (TextInput | null | undefined)[] | void;
}
