/*
 * Fills the free space and centres its children vertically on a pale background.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

interface CenterViewProps {
  children?: ReactNode;
  alignCenter?: boolean;
}

/** The container for every story. */
export function CenterView({ children, alignCenter = false }: CenterViewProps) {
  // Without `alignCenter` the children stretch to the padded width; with it they keep their own
  // width and sit in the middle.
  return <View style={[styles.stage, alignCenter && styles.centred]}>{children}</View>;
}

const styles = StyleSheet.create({
  stage: { flex: 1, justifyContent: 'center', backgroundColor: '#F5FCFF', padding: metrics.PAGE_PADDING },
  centred: { alignItems: 'center' },
});
