import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextInput as NativeTextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { colors, systemColors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { joinNames } from '#/kit/accessibility/joinNames';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { type FontStyles, withFonts } from '#/kit/theme/fonts';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { ClearButton } from './ClearButton';
import { useErrorProps } from './ErrorScope';
import { fieldTextProps, fieldTextStyle } from './fieldText';
import { LabelledField } from './LabelledField';
import { TextInput, type TextInputProps } from './TextInput';
import { useFocus } from './useFocus';

export interface InputWithIconHandle {
  focus: () => void;
  /** Sets the text and reports it, as typing does. */
  onChangeText: (text: string) => void;
}

export interface InputWithIconProps extends Omit<TextInputProps, 'style' | 'ref'> {
  iconName: IconName;
  iconColor?: string;
  iconSize?: number;
  label?: string;
  /** Fixed text before the value, such as the start of a URL. */
  prefix?: string;
  allowInputClear?: boolean;
  /** Keeps the field left to right whatever the layout. */
  forceLTR?: boolean;
  hasError?: boolean;
  backgroundContainerColor?: string;
  style?: StyleProp<ViewStyle>;
  inputStyle?: TextInputProps['style'];
  ref?: Ref<InputWithIconHandle>;
}

/** Pads the text away from the end button, which is on the start side in a reversed field. */
function getTextPlace(isReversed: boolean, isClearable: boolean): TextStyle {
  const inset = isClearable ? metrics.GRIDx8 : metrics.GRIDx3;
  return isReversed
    ? { textAlign: 'left', paddingStart: inset, paddingEnd: 0 }
    : { paddingStart: 0, paddingEnd: inset };
}

function InputWithIconField({
  iconName,
  iconColor = colors.heatherGrey,
  iconSize = 25,
  label,
  prefix,
  allowInputClear = false,
  secureTextEntry = false,
  forceLTR = false,
  hasError = false,
  backgroundContainerColor = colors.polarGrey,
  style,
  inputStyle,
  value,
  defaultValue = '',
  onChangeText,
  onFocus,
  onBlur,
  fonts,
  ref,
  ...props
}: InputWithIconProps & { fonts: FontStyles }) {
  const input = useRef<NativeTextInput>(null);
  const [typedText, setTypedText] = useState(defaultValue);
  const [isMasked, setMasked] = useState(secureTextEntry);
  const [isFocused, focusHandlers] = useFocus({ onFocus, onBlur });
  const errorProps = useErrorProps(hasError);
  // Remembers the controlled value, so that it stays when the prop goes away.
  if (value != null && value !== typedText) setTypedText(value);
  const text = value ?? typedText;
  const name = props.accessibilityLabel ?? label ?? props.placeholder;
  const isReversed = forceLTR && isRTLMode();

  const changeText = (nextText: string) => {
    setTypedText(nextText);
    onChangeText?.(nextText);
  };
  const clear = () => {
    input.current?.clear();
    changeText('');
  };
  useImperativeHandle(ref, () => ({ focus: () => input.current?.focus(), onChangeText: changeText }));

  return (
    <LabelledField label={label}>
      <View
        style={[
          styles.field,
          { backgroundColor: backgroundContainerColor },
          isFocused && styles.focused,
          isReversed && styles.reversed,
          style,
          hasError && styles.error,
        ]}
      >
        <View style={styles.icon}>
          <Icon name={iconName} size={iconSize} color={iconColor} />
        </View>
        {prefix ? (
          <ThemedText useDefaultLineHeight color={colors.heatherGrey}>
            {prefix}
          </ThemedText>
        ) : null}
        <TextInput
          accessibilityLabel={name}
          {...errorProps}
          {...fieldTextProps}
          {...props}
          {...focusHandlers}
          value={text}
          onChangeText={changeText}
          ref={input}
          secureTextEntry={isMasked}
          style={[styles.input, getTextPlace(isReversed, allowInputClear), inputStyle, fonts.regular]}
        />
        {secureTextEntry && (
          <Touchable
            accessibilityRole="switch"
            accessibilityLabel={joinNames(i18n.t('view'), name)}
            aria-checked={!isMasked}
            onPress={() => setMasked(!isMasked)}
            style={styles.maskToggle}
          >
            <Icon name={isMasked ? 'visibility_off' : 'visibility'} size={20} color={colors.heatherGrey} />
          </Touchable>
        )}
        {allowInputClear && text !== '' && (
          <ClearButton
            fieldName={name}
            onPress={clear}
            style={isReversed ? styles.reversedClearButton : styles.clearButton}
          />
        )}
      </View>
    </LabelledField>
  );
}

export const InputWithIcon = withFonts(InputWithIconField);

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: metrics.INPUT_HEIGHT,
    borderWidth: 1,
    borderColor: colors.transparent,
    borderRadius: metrics.INPUT_HEIGHT / 2,
  },
  focused: { backgroundColor: colors.white, borderColor: colors.baliHaiGrey },
  reversed: { flexDirection: 'row-reverse' },
  error: { borderColor: systemColors.alert.error.primary },
  icon: { width: 60, alignItems: 'center' },
  input: {
    ...fieldTextStyle,
    flex: 1,
    minWidth: 0,
    height: metrics.INPUT_HEIGHT * 0.95,
    paddingVertical: 0,
    textAlignVertical: 'center',
  },
  // Browsers ignore `hitSlop`, so the touch area covers the margins on both sides of the 20-point glyph.
  maskToggle: {
    width: 20 + 2 * metrics.GRIDx3,
    height: metrics.INPUT_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    marginStart: -metrics.GRIDx3,
    borderRadius: metrics.INPUT_HEIGHT / 2,
  },
  clearButton: { position: 'absolute', end: 0, height: '100%' },
  reversedClearButton: { position: 'absolute', start: 0, height: '100%' },
});
