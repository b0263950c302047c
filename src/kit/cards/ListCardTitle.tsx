import { StyleSheet } from 'react-native';

import { HeadingText } from '#/kit/text/HeadingText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface ListCardTitleProps {
  title: string;
  subtitle: string;
  disabled?: boolean;
  numberOfLinesTitle?: number;
  numberOfLinesSubtitle?: number;
}

export function ListCardTitle({
  title,
  subtitle,
  disabled = false,
  numberOfLinesTitle = 2,
  numberOfLinesSubtitle = 2,
}: ListCardTitleProps) {
  return (
    <>
      <HeadingText type="title3" numberOfLines={numberOfLinesTitle} useDefaultLineHeight>
        {disabled && <Icon name="lock-line" size={14} />}
        {disabled && ' '}
        {title}
      </HeadingText>
      <HeadingText type="subtitle" numberOfLines={numberOfLinesSubtitle} style={styles.subtitle}>
        {subtitle}
      </HeadingText>
    </>
  );
}

const styles = StyleSheet.create({
  subtitle: { marginTop: 0.7 * metrics.GRIDx1 },
});
