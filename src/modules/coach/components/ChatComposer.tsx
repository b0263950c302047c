import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { fieldTextProps, fieldTextStyle } from '#/kit/forms/fieldText';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { useFocus } from '#/kit/forms/useFocus';
import { useKeyboard } from '#/kit/forms/useKeyboard';
import { useUnsentText } from '#/kit/forms/useUnsentText';
import { removeDictationMarks } from '#/kit/text/plainText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';

import { MESSAGE_FLAGS } from '../constants';

export function ChatComposer({ onSend }: { onSend: (text: string) => void }) {
  const { primary } = useColors();
  const [text, setText] = useState('');
  const [isFocused, focusHandlers] = useFocus({});
  const isEmpty = text.trim() === '';

  const { isKeyboardOpened } = useKeyboard();
  // Offline, the connection banner covers the bottom inset.
  const isConnected = useAppSelector(isConnectedSelector);
  const insets = {
    marginBottom: isConnected && !isKeyboardOpened ? getBottomSpace() : 0,
    marginHorizontal: useSideInset(),
  };

  useUnsentText(MESSAGE_FLAGS.unsentText, unsent =>
    setText(typed => (typed ? `${unsent} ${typed}` : unsent)),
  );

  const send = (typed: string) => {
    const message = removeDictationMarks(typed).trim();
    if (!message) return;
    setText('');
    onSend(message);
  };

  return (
    <View style={[styles.bar, insets]}>
      <FontTextInput
        {...fieldTextProps}
        {...focusHandlers}
        value={text}
        onChangeText={setText}
        // iOS corrects the last word while it submits, before the next render.
        onSubmitEditing={({ nativeEvent }) => send(nativeEvent.text)}
        // Keeps the keyboard open. The browser version only knows the older prop.
        submitBehavior="submit"
        blurOnSubmit={false}
        returnKeyType="send"
        placeholder={i18n.t('type_something')}
        placeholderTextColor={colors.ravenGrey}
        accessibilityLabel={i18n.t('type_something')}
        style={[styles.input, isFocused && { borderColor: primary }]}
      />
      <Touchable
        accessibilityLabel={i18n.t('send')}
        aria-disabled={isEmpty}
        onPress={() => send(text)}
        style={styles.send}
      >
        <Icon
          name="send"
          size={20}
          reverse
          color={isEmpty ? colors.text : primary}
          style={[isEmpty && styles.idle, isRTLMode() && commonStyles.mirrored]}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx1, padding: metrics.GRIDx2 },
  input: {
    ...fieldTextStyle,
    flex: 1,
    minWidth: 0,
    height: metrics.INPUT_HEIGHT,
    paddingHorizontal: metrics.GRIDx3,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
    borderRadius: metrics.INPUT_HEIGHT / 2,
    backgroundColor: colors.white,
  },
  send: { padding: 2, borderRadius: 22 },
  idle: { opacity: 0.2 },
});
