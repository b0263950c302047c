import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { HeadingText } from '#/kit/text/HeadingText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { Button } from './Button';
import { Touchable } from './Touchable';

interface ActionToolBarProps {
  buttonText: string;
  onButtonPress: () => void;
  backText?: string;
  onBackPress?: () => void;
  isLoading?: boolean;
  isDisabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The footer of a dialog or form, with a back button and a confirm button. */
export function ActionToolBar({
  buttonText,
  onButtonPress,
  backText = '',
  onBackPress,
  isLoading = false,
  isDisabled = false,
  containerStyle,
}: ActionToolBarProps) {
  return (
    <View style={[styles.bar, containerStyle]}>
      {onBackPress && backText ? (
        <Touchable onPress={onBackPress} style={styles.back}>
          <Icon
            name="arrow_back"
            size={18}
            color={colors.baliHaiGrey}
            style={isRTLMode() && commonStyles.mirrored}
          />
          <HeadingText type="title1" numberOfLines={1} style={styles.backText}>
            {backText}
          </HeadingText>
        </Touchable>
      ) : (
        <View />
      )}
      <Button text={buttonText} onPress={onButtonPress} disabled={isDisabled} isLoading={isLoading} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: metrics.GRIDx2,
    margin: metrics.GRIDx4,
  },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: metrics.GRIDx1,
    minHeight: metrics.BUTTON_HEIGHT,
  },
  backText: { flexShrink: 1 },
});
