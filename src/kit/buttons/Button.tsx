import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { ThemedSurface } from '#/kit/theme/ThemedSurface';

import { Touchable } from './Touchable';

interface ButtonProps {
  text: string;
  type?: 'full' | 'wire';
  color?: string;
  iconName?: IconName;
  iconColor?: string;
  iconPosition?: 'left' | 'right';
  isIconFlipped?: boolean;
  isLoading?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function Button({
  text,
  type = 'full',
  color,
  iconName,
  iconColor,
  iconPosition = 'left',
  isIconFlipped = false,
  isLoading = false,
  disabled = false,
  onPress,
  style,
}: ButtonProps) {
  const { primary } = useColors();
  const mainColor = color ?? primary;
  const contentColor = type === 'full' ? colors.white : mainColor;

  const content = isLoading ? (
    <ActivityIndicator color={contentColor} />
  ) : (
    <>
      {iconName && (
        <Icon
          name={iconName}
          size={20}
          color={iconColor ?? contentColor}
          style={isIconFlipped && commonStyles.mirrored}
        />
      )}
      <ThemedText
        weight="bold"
        color={contentColor}
        align="center"
        numberOfLines={2}
        useDefaultLineHeight
        style={styles.label}
      >
        {text.toUpperCase()}
      </ThemedText>
    </>
  );
  const bodyStyle = [
    styles.body,
    iconPosition === 'right' && styles.reversed,
    type === 'wire' && { borderWidth: 1, borderColor: primary },
    type === 'full' && { backgroundColor: mainColor },
    disabled && styles.disabled,
  ];
  const Body = type === 'full' && mainColor === primary ? ThemedSurface : View;

  return (
    <Touchable
      accessibilityLabel={text}
      aria-busy={isLoading}
      disabled={disabled || isLoading}
      onPress={() => onPress?.()}
      style={[styles.touchable, style]}
    >
      <Body style={bodyStyle}>{content}</Body>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  touchable: { borderRadius: metrics.BUTTON_HEIGHT / 2 },
  body: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'stretch',
    gap: metrics.GRIDx2,
    height: metrics.BUTTON_HEIGHT,
    paddingHorizontal: metrics.GRIDx5,
    borderRadius: metrics.BUTTON_HEIGHT / 2,
  },
  reversed: { flexDirection: 'row-reverse' },
  disabled: { opacity: 0.8 },
  label: { flexShrink: 1 },
});
