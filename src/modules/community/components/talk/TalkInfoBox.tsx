import { StyleSheet, View } from 'react-native';

import { systemColors } from '#/core/colors';
import { textRuns } from '#/kit/text/textRuns';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

const { background, primary } = systemColors.alert.info;

/** `content` may hold parts marked with `wrapTextInBold`. */
export const TalkInfoBox = ({ content }: { content: string }) => (
  <View style={styles.box}>
    <ThemedText useDefaultLineHeight>{textRuns.formatBoldText(content, primary)}</ThemedText>
  </View>
);

const styles = StyleSheet.create({
  box: {
    marginHorizontal: metrics.GRIDx2,
    marginBottom: metrics.GRIDx2,
    padding: metrics.CARD_PADDING,
    borderWidth: 1,
    borderColor: primary,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: background,
  },
});
