/*
 * Centres an error message and a button below it as one group on the page. `EmptyContent` draws
 * the icon and text, and the alert role lets screen readers announce the error.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button } from '#/kit/buttons/Button';
import { commonStyles } from '#/kit/theme/commonStyles';
import type { IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { EmptyContent } from './EmptyContent';

interface ErrorViewProps {
  iconName?: IconName;
  text: string;
  /**
   * When left out, `EmptyContent` uses its own default, because a default parameter also replaces
   * an explicit undefined.
   */
  color?: string;
  buttonText: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export const ErrorView = memo(function ErrorView({
  iconName,
  text,
  color,
  buttonText,
  onPress,
  style,
}: ErrorViewProps) {
  return (
    <View role="alert" style={[styles.page, style]}>
      <EmptyContent iconName={iconName} text={text} color={color} style={commonStyles.ownSize} />
      <Button text={buttonText} onPress={onPress} />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: metrics.ELEMENTS_SPACING },
});
