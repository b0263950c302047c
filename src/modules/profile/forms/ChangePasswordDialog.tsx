import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { FLAGS, updatePassword } from '#/core/profile/profileActions';
import { EventBus } from '#/core/services/EventBus';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { useKeyboardRoom } from '#/kit/dialogs/useKeyboardRoom';
import { FormRow } from '#/kit/forms/FormRow';
import { InputWithIcon, type InputWithIconHandle } from '#/kit/forms/InputWithIcon';
import { metrics } from '#/kit/theme/metrics';

import { useOnlineDispatch } from './useOnlineDispatch';
import { type PasswordField, usePasswordForm } from './usePasswordForm';

const FIELDS = [
  { name: 'existingPassword', labelKey: 'existing_password', next: 'password' },
  { name: 'password', labelKey: 'new_password', next: 'confirmPassword' },
  { name: 'confirmPassword', labelKey: 'confirm_new_password', next: undefined },
] as const;

function PasswordFields({ form }: { form: ReturnType<typeof usePasswordForm> }) {
  const inputs = useRef<Partial<Record<PasswordField, InputWithIconHandle | null>>>({});
  return (
    <View style={styles.fields}>
      {FIELDS.map(({ name, labelKey, next }) => (
        <FormRow key={name} isFullWidth error={form.errors[name]}>
          <InputWithIcon
            ref={(input: InputWithIconHandle | null) => void (inputs.current[name] = input)}
            label={`${i18n.t(labelKey)} *`}
            iconName="lock"
            secureTextEntry
            asTyped
            autoComplete={name === 'existingPassword' ? 'current-password' : 'new-password'}
            value={form.values[name]}
            onChangeText={value => form.change(name, value)}
            hasError={name in form.errors || (name === 'existingPassword' && form.isExistingWrong)}
            returnKeyType={next ? 'next' : 'done'}
            submitBehavior={next ? 'submit' : 'blurAndSubmit'}
            onSubmitEditing={() => next && inputs.current[next]?.focus()}
          />
        </FormRow>
      ))}
    </View>
  );
}

export function ChangePasswordDialog({ show, onClose }: { show: boolean; onClose: () => void }) {
  const dispatchOnline = useOnlineDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const keyboardRoom = useKeyboardRoom();
  const isLoading = useFlag(FLAGS.UPDATE_PASSWORD_LOADING);
  const form = usePasswordForm();

  const close = () => {
    Keyboard.dismiss();
    form.clear();
    onClose();
  };
  const closeAfterChange = useEffectEvent(close);
  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.HIDE_CHANGE_PASSWORD_DIALOG, () =>
      closeAfterChange(),
    );
    return () => EventBus.remove(subscription);
  }, []);

  const apply = () => {
    if (!form.validate()) return;
    Keyboard.dismiss();
    const { existingPassword, password, confirmPassword } = form.values;
    dispatchOnline(
      updatePassword({ existingpassword: existingPassword, password, confirmpassword: confirmPassword }),
    );
  };

  return (
    <PopupDialog
      {...keyboardRoom}
      show={show}
      title={i18n.t('change_password')}
      textAlignCenter
      useDynamicHeight
      isConnected={isConnected}
      dismissOnTouchOutside={!isLoading}
      onDismiss={isLoading ? undefined : close}
      onDismissed={close}
      FooterComponent={<Button text={i18n.t('apply')} isLoading={isLoading} onPress={apply} />}
    >
      <PasswordFields form={form} />
    </PopupDialog>
  );
}

const styles = StyleSheet.create({ fields: { gap: metrics.GRIDx3 } });
