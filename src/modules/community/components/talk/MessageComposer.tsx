import { type RefObject, useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { storeFlag } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { fieldTextProps, fieldTextStyle } from '#/kit/forms/fieldText';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { useFocus } from '#/kit/forms/useFocus';
import { useUnsentText } from '#/kit/forms/useUnsentText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { fontsScales } from '#/kit/theme/fontsScales';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { postMessage } from '../../actions';
import { getTalkFlagKey } from '../../constants';
import type { PendingAttachment } from '../../types';
import { isTalkBusySelector, useTalkFlag } from './useTalkFlags';
import { useTypingNotifier } from './useTypingNotifier';

interface MessageComposerProps {
  talkId: number;
  inputRef: RefObject<TextInput | null>;
  currentReplyMessageId: number | null;
  attachments: PendingAttachment[];
  isPicking: boolean;
  onPressPlusButton: () => void;
  onSuccessCallback: () => void;
}

const PLUS_SIZE = 32;
const BOX_HEIGHT = 44;
const LINE_HEIGHT = Math.round(fontsScales.default.fontSize * 1.4);

/** A browser's text area has two rows and does not grow by itself. */
const growingProps = device.system === 'web' ? { rows: 1 } : {};
const growingStyle = device.system === 'web' ? { flex: 1, fieldSizing: 'content' } : { flex: 1 };

function useIsMounted() {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => void (isMounted.current = false);
  }, []);
  return isMounted;
}

export function MessageComposer({
  talkId,
  inputRef,
  currentReplyMessageId,
  attachments,
  isPicking,
  onPressPlusButton,
  onSuccessCallback,
}: MessageComposerProps) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  const isBusy = useAppSelector(state => isTalkBusySelector(state, talkId));
  const isLoading = useTalkFlag('POST_LOADING', talkId);
  const notifyTyping = useTypingNotifier(talkId);
  const isMounted = useIsMounted();
  const [isFocused, focusHandlers] = useFocus({});
  const [text, setText] = useState('');
  // A composer that stayed mounted during the post still holds the text.
  const restore = (unsent: string) => setText(typed => typed || unsent);
  const unsentFlag = getTalkFlagKey('UNSENT_TEXT', talkId);
  const unsentText = useUnsentText(unsentFlag, restore, isLoading);
  // Before the learner returns, another talk may reuse the screen, or the other talk route may send the text.
  useFocusChange(isOnTop => {
    if (isOnTop || text === '') return;
    // During a post, the flag has the text already.
    if (!isLoading) dispatch(storeFlag(unsentFlag, text));
    setText('');
  });
  // Also while the screen is covered, because swiping back reveals it.
  const shownText = text || unsentText;
  const canSend = !isBusy && !isLoading && (text.trim() !== '' || attachments.length > 0);
  const sendColor = canSend ? primary : colors.heatherGrey;

  const changeText = (value: string) => {
    setText(value);
    notifyTyping();
  };

  const clear = () => {
    if (!isMounted.current) return;
    setText('');
    // Closes the keyboard, unless the learner is typing elsewhere by now. In a browser, it would only take the focus.
    if (device.system !== 'web') inputRef.current?.blur();
    onSuccessCallback();
  };

  const send = () => {
    // A browser takes the focus from a disabled button. Screen readers on devices stay on it.
    if (device.system === 'web') inputRef.current?.focus();
    dispatch(postMessage(talkId, text, clear, currentReplyMessageId, attachments));
  };

  return (
    <View style={styles.row}>
      <Touchable
        accessibilityLabel={i18n.t('upload_file_action_menu')}
        hitSlop={0}
        onPress={onPressPlusButton}
        style={styles.end}
      >
        <View style={[styles.plus, { backgroundColor: primary }]}>
          <Icon name="plus" size={28} color={colors.white} />
        </View>
      </Touchable>
      {isPicking && <ThemedSpinner size="small" style={styles.picking} />}
      <View style={[styles.box, isFocused && { borderColor: primary }]}>
        <FontTextInput
          {...fieldTextProps}
          {...growingProps}
          {...focusHandlers}
          ref={inputRef}
          multiline
          autoCorrect={false}
          disableFullscreenUI
          editable={!isLoading}
          accessibilityLabel={i18n.t('message')}
          placeholder={i18n.t('type_something')}
          placeholderTextColor={colors.ravenGrey}
          value={shownText}
          onChangeText={changeText}
          // An iPhone may keep the height of a long message that was sent.
          style={[styles.input, growingStyle, shownText === '' && { height: BOX_HEIGHT }]}
        />
        <View style={styles.end}>
          <IconButton
            name="paper-plane-regular"
            size={20}
            color={isLoading ? colors.transparent : sendColor}
            accessibilityLabel={i18n.t('send')}
            disabled={!canSend}
            onPress={send}
            style={isRTLMode() && commonStyles.mirrored}
          />
          {isLoading && attachments.length === 0 && (
            <ThemedSpinner size="small" style={StyleSheet.absoluteFill} />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', padding: metrics.GRIDx1, paddingEnd: metrics.GRIDx2 },
  end: { width: BOX_HEIGHT, height: BOX_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  picking: { height: BOX_HEIGHT, marginHorizontal: metrics.GRIDx1 },
  plus: {
    width: PLUS_SIZE,
    height: PLUS_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PLUS_SIZE / 2,
  },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    marginStart: metrics.GRIDx1,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
    borderRadius: 30,
    backgroundColor: colors.white,
  },
  input: {
    ...fieldTextStyle,
    minWidth: 0,
    minHeight: BOX_HEIGHT,
    maxHeight: BOX_HEIGHT + 4 * LINE_HEIGHT,
    lineHeight: LINE_HEIGHT,
    paddingStart: metrics.GRIDx4,
    paddingTop: (BOX_HEIGHT - LINE_HEIGHT) / 2,
    paddingBottom: (BOX_HEIGHT - LINE_HEIGHT) / 2,
  },
});
