import { StyleSheet } from 'react-native';

import { colors, systemColors } from '#/core/colors';
import { useFontStyles } from '#/kit/theme/fonts';
import { metrics } from '#/kit/theme/metrics';

import { useErrorProps } from './ErrorScope';
import { fieldTextProps, fieldTextStyle } from './fieldText';
import { LabelledField } from './LabelledField';
import { TextInput, type TextInputProps } from './TextInput';
import { useFocus } from './useFocus';

interface FormInputProps extends TextInputProps {
  label?: string;
  hasError?: boolean;
}

export function FormInput({ label, hasError = false, style, onFocus, onBlur, ...props }: FormInputProps) {
  const fonts = useFontStyles();
  const [isFocused, focusHandlers] = useFocus({ onFocus, onBlur });
  const errorProps = useErrorProps(hasError);
  return (
    <LabelledField label={label}>
      <TextInput
        accessibilityLabel={label}
        {...errorProps}
        {...props}
        {...fieldTextProps}
        {...focusHandlers}
        style={[
          styles.input,
          fonts.regular,
          isFocused && styles.inputFocus,
          hasError && styles.inputError,
          style,
        ]}
      />
    </LabelledField>
  );
}

const styles = StyleSheet.create({
  input: {
    ...fieldTextStyle,
    height: metrics.INPUT_HEIGHT,
    paddingHorizontal: metrics.GRIDx4,
    borderWidth: 1,
    borderColor: colors.transparent,
    borderRadius: metrics.INPUT_HEIGHT / 2,
    backgroundColor: colors.polarGrey,
  },
  inputFocus: { borderColor: colors.heatherGrey, backgroundColor: colors.white },
  inputError: { borderColor: systemColors.alert.error.primary },
});
