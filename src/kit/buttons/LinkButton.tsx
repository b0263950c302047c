import { StyleSheet } from 'react-native';

import { HeadingText } from '#/kit/text/HeadingText';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { Touchable } from './Touchable';

interface LinkButtonProps {
  title: string;
  iconName?: IconName;
  iconPosition?: 'left' | 'right';
  iconSize?: number;
  color?: string;
  onPress?: () => void;
}

const RIGHT_ICON_SIZE = 20;

/** A text-only button, with an optional icon. */
export function LinkButton({
  title,
  iconName,
  iconPosition = 'left',
  iconSize = 20,
  color,
  onPress,
}: LinkButtonProps) {
  const { primary } = useColors();
  const shownColor = color ?? primary;
  const isIconLast = iconPosition === 'right';

  return (
    <Touchable
      accessibilityLabel={title}
      onPress={() => onPress?.()}
      style={[styles.row, isIconLast && styles.reversed]}
    >
      {iconName && <Icon name={iconName} size={isIconLast ? RIGHT_ICON_SIZE : iconSize} color={shownColor} />}
      {typeof title === 'string' && (
        <HeadingText type="more" color={shownColor} numberOfLines={1} style={styles.title}>
          {title.toUpperCase()}
        </HeadingText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // Enlarges the touch area without affecting layout.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx2,
    paddingVertical: metrics.GRIDx1,
    marginVertical: -metrics.GRIDx1,
  },
  reversed: { flexDirection: 'row-reverse' },
  title: { flexShrink: 1 },
});
