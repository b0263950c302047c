import { KeyboardAvoidingView, type KeyboardAvoidingViewProps } from 'react-native';

import { device } from '#/platform/device';

/** Ends its content above the keyboard. On Android the whole app already does, so this would leave the room twice. */
export const IosKeyboardAvoidingView = (props: KeyboardAvoidingViewProps) => (
  <KeyboardAvoidingView {...props} behavior="padding" enabled={device.system === 'ios'} />
);
