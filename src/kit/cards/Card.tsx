import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { HeadingText } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';

interface CardProps {
  title: string;
  onPress?: () => void;
  backgroundColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A titled section, optionally pressable as a whole. */
export const Card = memo(function Card({
  title,
  onPress,
  backgroundColor = colors.polarGrey,
  containerStyle,
  children,
}: CardProps) {
  const style = [styles.card, { backgroundColor }, containerStyle];
  if (!onPress) {
    return (
      <View style={style}>
        <HeadingText type="title1" role="heading" style={styles.title}>
          {title}
        </HeadingText>
        {children}
      </View>
    );
  }
  return (
    <Touchable onPress={onPress} style={style}>
      <View style={styles.firstLine}>
        <HeadingText type="title1" numberOfLines={1} style={styles.lineTitle}>
          {title}
        </HeadingText>
        <HeadingText type="more">{i18n.t('see_more').toUpperCase()}</HeadingText>
      </View>
      {children}
    </Touchable>
  );
});

const TITLE_INDENT = metrics.GRIDx5 - 1;

const styles = StyleSheet.create({
  card: {
    marginBottom: metrics.CARD_PADDING,
    paddingVertical: metrics.CARD_PADDING,
    borderRadius: metrics.BORDER_RADIUS,
  },
  title: { marginStart: TITLE_INDENT, marginBottom: metrics.GRIDx3 },
  firstLine: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginEnd: metrics.CARD_PADDING,
    marginBottom: metrics.GRIDx3,
  },
  lineTitle: { flex: 1, marginStart: TITLE_INDENT, marginEnd: metrics.GRIDx3 },
});
