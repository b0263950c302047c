import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ScrollView } from '#/kit/lists/ScrollView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';

/** A scrolling white card, with an optional line below it. */
export const TabPage = ({ children, footer }: PropsWithChildren<{ footer?: ReactNode }>) => (
  <ScrollView
    style={commonStyles.greyScreen}
    contentContainerStyle={{
      padding: metrics.PAGE_PADDING,
      paddingBottom: metrics.PAGE_PADDING + getBottomSpace(),
    }}
  >
    <View style={styles.card}>{children}</View>
    {footer}
  </ScrollView>
);

const styles = StyleSheet.create({
  card: {
    ...commonStyles.card,
    ...commonStyles.column,
    padding: metrics.CARD_PADDING,
    paddingTop: metrics.GRIDx1,
  },
});
