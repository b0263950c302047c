import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, Text } from 'react-native';

import { colors } from '#/core/colors';

/** Text for screen readers only. It takes no room in the layout. */
export const HiddenText = (props: ComponentPropsWithRef<typeof Text>) => (
  <Text {...props} style={styles.hidden} />
);

/** The title of a screen that shows none. */
export const HiddenTitle = ({ title }: { title: string }) => (
  <HiddenText role="heading" aria-level={1}>
    {title}
  </HiddenText>
);

const styles = StyleSheet.create({
  // Screen readers skip views without size or opacity.
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', color: colors.transparent },
});
