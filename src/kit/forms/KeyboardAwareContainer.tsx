import { ScrollView } from '#/kit/lists/ScrollView';

import type { KeyboardAwareContainerProps } from './KeyboardAwareContainer.types';

/**
 * A scrolling form whose focused field stays visible above the keyboard: on Android the whole app ends there, and
 * scroll views that shrink keep the focus in sight.
 */
export const KeyboardAwareContainer = ({
  children,
  style,
  scrollViewProps,
  ref,
}: KeyboardAwareContainerProps) => (
  <ScrollView {...scrollViewProps} ref={ref} contentContainerStyle={style}>
    {children}
  </ScrollView>
);
