import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { Touchable } from './Touchable';

interface Offsets {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
}

interface FloatingButtonProps extends Offsets {
  onPress: () => void;
  size?: number;
  backgroundColor?: string;
  iconName?: IconName;
  iconSize?: number;
  iconColor?: string;
  iconStyle?: StyleProp<TextStyle>;
  /** Shows a spinner in place of the icon. The button can still be pressed. */
  isLoading?: boolean;
  zIndex?: number;
  accessibilityLabel?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Absolutely positioned if any edge offset is given, otherwise in the normal flow. Left and right are swapped
 * in RTL.
 */
function getPlace({ left, right, top, bottom }: Offsets): ViewStyle | undefined {
  const isPlaced = [left, right, top, bottom].some(offset => offset !== undefined);
  return isPlaced ? { position: 'absolute', start: left, end: right, top, bottom } : undefined;
}

export function FloatingButton({
  onPress,
  size = metrics.FAB_SIZE,
  backgroundColor,
  iconName = 'quiz',
  iconSize = 24,
  iconColor = colors.white,
  iconStyle,
  left,
  right,
  top,
  bottom,
  isLoading = false,
  zIndex,
  accessibilityLabel,
  containerStyle,
}: FloatingButtonProps) {
  const { primary } = useColors();
  const disc = {
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor: backgroundColor ?? primary,
  };
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      aria-busy={isLoading}
      onPress={onPress}
      style={[
        styles.button,
        disc,
        getPlace({ left, right, top, bottom }),
        zIndex ? { zIndex } : undefined,
        containerStyle,
      ]}
    >
      {isLoading ? (
        <ThemedSpinner color={iconColor} size={iconSize > 40 ? 'large' : 'small'} />
      ) : (
        <Icon name={iconName} size={iconSize} color={iconColor} style={iconStyle} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    margin: metrics.GRIDx2,
    elevation: 6,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 5 },
    shadowOpacity: 0.24,
    shadowRadius: 6,
  },
});
