import { useState } from 'react';
import { Keyboard } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import type { TextKey } from '#/translations/table';

type Answer = { key: TextKey; isError: boolean };

/** Shared state of the two reminder email forms. `send` returns the message to show. */
export function useReminder(send: (username: string) => Promise<Answer>) {
  const [username, setUsername] = useState('');
  const [isLoading, setIsLoading] = useState(false);
  const [answer, setAnswer] = useState<{ message: string; isError: boolean }>();

  const onPress = async () => {
    setIsLoading(true);
    Keyboard.dismiss();
    const { key, isError } = await send(username).catch((): Answer => ({
      key: 'something_went_wrong',
      isError: true,
    }));
    setAnswer({ message: i18n.t(key), isError });
    setIsLoading(false);
  };

  return {
    message: answer?.message ?? '',
    isErrorMessage: answer?.isError ?? false,
    isLoading,
    isDisabled: username === '',
    /** Keyboards and pasting add a space. */
    onUsernameChange: (text: string) => setUsername(text.trim()),
    onPress,
  };
}
