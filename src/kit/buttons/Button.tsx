import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { ThemedSurface } from '#/kit/theme/ThemedSurface';
import { focus } from '#/platform/focus';

import { Touchable } from './Touchable';

interface ButtonProps {
  ref?: Ref<View | null>;
  text: string;
  type?: 'full' | 'wire';
  color?: string;
  iconName?: IconName;
  iconColor?: string;
  iconPosition?: 'left' | 'right';
  isIconFlipped?: boolean;
  /** Less side padding, for a button whose width is set by its parent. */
  isCompact?: boolean;
  isLoading?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function Button({
  ref: outerRef,
  text,
  type = 'full',
  color,
  iconName,
  iconColor,
  iconPosition = 'left',
  isIconFlipped = false,
  isCompact = false,
  isLoading = false,
  disabled = false,
  onPress,
  style,
}: ButtonProps) {
  const { primary } = useColors();
  const ref = useRef<View>(null);
  useImperativeHandle<View | null, View | null>(outerRef, () => ref.current);
  useEffect(() => {
    if (!isLoading && ref.current) focus.recover(ref.current);
  }, [isLoading]);

  const mainColor = color ?? primary;
  const contentColor = type === 'full' ? colors.white : mainColor;

  const content = (
    <View
      aria-hidden={isLoading}
      style={[styles.content, iconPosition === 'right' && styles.reversed, isLoading && styles.hidden]}
    >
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
    </View>
  );
  const bodyStyle = [
    styles.body,
    isCompact && styles.compact,
    type === 'wire' && { borderWidth: 1, borderColor: primary },
    type === 'full' && { backgroundColor: mainColor },
    disabled && styles.disabled,
  ];
  const Body = type === 'full' && mainColor === primary ? ThemedSurface : View;

  return (
    <Touchable
      ref={ref}
      accessibilityLabel={text}
      aria-busy={isLoading}
      disabled={disabled || isLoading}
      hitSlop={0}
      onPress={() => onPress?.()}
      style={[styles.touchable, style]}
    >
      <Body style={bodyStyle}>
        {content}
        {isLoading && <ThemedSpinner color={contentColor} style={StyleSheet.absoluteFill} />}
      </Body>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  touchable: { borderRadius: metrics.BUTTON_HEIGHT / 2 },
  body: {
    justifyContent: 'center',
    alignSelf: 'stretch',
    height: metrics.BUTTON_HEIGHT,
    paddingHorizontal: metrics.GRIDx5,
    borderRadius: metrics.BUTTON_HEIGHT / 2,
  },
  compact: { paddingHorizontal: metrics.GRIDx2 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: metrics.GRIDx2 },
  // The label stays in the layout while loading, so the button keeps its width.
  hidden: { opacity: 0 },
  reversed: { flexDirection: 'row-reverse' },
  disabled: { opacity: 0.8 },
  label: { flexShrink: 1 },
});
