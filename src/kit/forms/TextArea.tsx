import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { useFontStyles } from '#/kit/theme/fonts';
import { metrics } from '#/kit/theme/metrics';

import { fieldTextProps, fieldTextStyle } from './fieldText';
import { LabelledField } from './LabelledField';
import { TextInput, type TextInputProps } from './TextInput';
import { useFocus } from './useFocus';

interface TextAreaProps extends TextInputProps {
  label?: string;
}

export function TextArea({ label, style, onFocus, onBlur, ...props }: TextAreaProps) {
  const fonts = useFontStyles();
  const [isFocused, focusHandlers] = useFocus({ onFocus, onBlur });
  return (
    <LabelledField label={label}>
      <TextInput
        accessibilityLabel={label}
        {...props}
        {...fieldTextProps}
        {...focusHandlers}
        multiline
        style={[styles.area, fonts.regular, style, isFocused && styles.focused]}
      />
    </LabelledField>
  );
}

const styles = StyleSheet.create({
  area: {
    ...fieldTextStyle,
    height: metrics.TEXT_AREA_HEIGHT,
    margin: 0,
    paddingVertical: metrics.GRIDx3,
    paddingHorizontal: metrics.GRIDx4,
    borderWidth: 1,
    borderColor: colors.transparent,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
    textAlign: isRTLMode() ? 'right' : 'left',
    textAlignVertical: 'top',
  },
  focused: { borderColor: colors.heatherGrey, backgroundColor: colors.white },
});
