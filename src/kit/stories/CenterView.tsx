import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import metrics from '#/kit/theme/metrics';

type Props = { children?: ReactNode; alignCenter?: boolean };

/** The stage that every story stands on. */
const CenterView = ({ children = null, alignCenter = false }: Props) => (
  <View style={[styles.stage, alignCenter && styles.centred]}>{children}</View>
);

export default CenterView;

const styles = StyleSheet.create({
  stage: { flex: 1, justifyContent: 'center', backgroundColor: '#F5FCFF', padding: metrics.PAGE_PADDING },
  centred: { alignItems: 'center' },
});
