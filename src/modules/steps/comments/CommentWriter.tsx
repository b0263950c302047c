import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Dimensions, Keyboard, StyleSheet, type TextInput, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { EventBus } from '#/core/services/EventBus';
import { Touchable } from '#/kit/buttons/Touchable';
import { useModality } from '#/kit/dialogs/useModality';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { fieldTextStyle } from '#/kit/forms/fieldText';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { useFocus } from '#/kit/forms/useFocus';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

export interface CommentWriterHandle {
  show(): void;
  hide(): void;
  clear(): void;
  setPlaceholder(text: string): void;
}

interface CommentWriterProps {
  ref?: Ref<CommentWriterHandle>;
  onSubmitCallback: (text: string) => void;
  canSubmit: boolean;
  isLoading: boolean;
}

const SEND_SIZE = 44;

/** Android would open no keyboard if the command to focus came before the input is in the window. */
const FOCUSES_ITSELF = device.system === 'android';

/** Hides the writer when the keyboard closes or the device turns. */
function useDismissEvents(isShown: boolean, onDismiss: () => void) {
  const dismiss = useEffectEvent(onDismiss);
  useEffect(() => {
    if (!isShown) return;
    // Only the width counts: on Android and in browsers the opening keyboard changes the height.
    const { width } = Dimensions.get('window');
    const subscriptions = [
      // iOS takes the focus from the input when the learner closes the keyboard. It also reports a hidden keyboard
      // when a hardware keyboard is used or an iPad's keyboard floats, while the learner goes on writing.
      Keyboard.addListener('keyboardDidHide', () => device.system !== 'ios' && dismiss()),
      Dimensions.addEventListener('change', ({ window }) => window.width !== width && dismiss()),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, [isShown]);
}

/** Focus handlers for a group of controls: moving between them does not count as leaving. */
function useFocusLeave(onLeave: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    onFocus: () => clearTimeout(timer.current),
    onBlur: () => {
      timer.current = setTimeout(onLeave);
    },
  };
}

export function CommentWriter({ ref, onSubmitCallback, canSubmit, isLoading }: CommentWriterProps) {
  const { primary } = useColors();
  const input = useRef<TextInput>(null);
  const [isShown, setIsShown] = useState(false);
  const [text, setText] = useState('');
  const [placeholder, setPlaceholder] = useState('');
  /** Undefined once the writer is used for another thread. */
  const sentText = useRef<string>(undefined);

  // Unmounting the input closes the keyboard.
  const hide = () => setIsShown(false);
  const bar = useModality(isShown, hide);
  const focusHandlers = useFocusLeave(hide);
  const [isFocused, inputFocusHandlers] = useFocus(focusHandlers);
  useDismissEvents(isShown, hide);

  useImperativeHandle(ref, () => ({
    show() {
      setIsShown(true);
      input.current?.focus();
    },
    hide,
    clear() {
      setText('');
      sentText.current = undefined;
    },
    setPlaceholder,
  }));

  useEffect(() => {
    if (isShown && !FOCUSES_ITSELF) input.current?.focus();
  }, [isShown]);

  // After a slow post, the learner may be writing the next comment.
  const closeIfUnchanged = useEffectEvent(() => {
    if (text !== sentText.current) return;
    setIsShown(false);
    setText('');
  });
  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.ON_COMMENT_SENT, () => closeIfUnchanged());
    return () => EventBus.remove(subscription);
  }, []);

  const submit = () => {
    // The spinner is about to replace the focused button.
    input.current?.focus();
    sentText.current = text;
    onSubmitCallback(text);
  };

  if (!isShown) return null;
  return (
    <IosKeyboardAvoidingView keyboardVerticalOffset={metrics.getScreenOffset()} style={styles.layer}>
      <View ref={bar} style={styles.bar}>
        <FontTextInput
          {...inputFocusHandlers}
          ref={input}
          autoFocus={FOCUSES_ITSELF}
          multiline
          numberOfLines={3}
          autoCorrect={false}
          disableFullscreenUI
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={colors.ravenGrey}
          value={text}
          onChangeText={setText}
          style={[styles.input, isFocused && { borderColor: primary }]}
        />
        <View style={styles.send}>
          {isLoading && <ThemedSpinner size="small" />}
          {!isLoading && text.trim() !== '' && (
            <FadeIn duration={500}>
              <Touchable
                {...focusHandlers}
                accessibilityLabel={i18n.t('send')}
                disabled={!canSubmit}
                onPress={submit}
              >
                <View style={[styles.send, { backgroundColor: primary }, !canSubmit && styles.disabled]}>
                  <Icon
                    name="send"
                    size={20}
                    color={colors.white}
                    style={isRTLMode() && commonStyles.mirrored}
                  />
                </View>
              </Touchable>
            </FadeIn>
          )}
        </View>
      </View>
    </IosKeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    zIndex: 1002,
    elevation: 7,
    pointerEvents: 'box-none',
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingVertical: metrics.GRIDx2,
    borderTopWidth: device.system === 'ios' ? StyleSheet.hairlineWidth : 0,
    borderTopColor: colors.heatherGrey,
    backgroundColor: colors.white,
    ...metrics.getElevation(),
  },
  input: {
    ...fieldTextStyle,
    flex: 1,
    // High enough to cover the comments button.
    height: metrics.FAB_SIZE + 48,
    padding: metrics.GRIDx2,
    borderWidth: 1,
    borderColor: colors.polarGrey,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
    verticalAlign: 'top',
  },
  send: {
    alignItems: 'center',
    justifyContent: 'center',
    width: SEND_SIZE,
    height: SEND_SIZE,
    borderRadius: SEND_SIZE / 2,
  },
  disabled: { opacity: 0.2 },
});
