import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

import { colors } from '#/core/colors';
import { useErrorId } from '#/kit/forms/ErrorScope';
import { ThemedText } from '#/kit/text/ThemedText';

interface ResultMessageProps {
  message: string;
  isError: boolean;
}

/** The palette's green has a contrast of only 2.4:1 on white. */
const SUCCESS_COLOR = '#2E7D32';

/** A request's result. Browsers announce it through its role; devices need an explicit call. */
export function ResultMessage({ message, isError }: ResultMessageProps) {
  useEffect(() => AccessibilityInfo.announceForAccessibility(message), [message]);
  const id = useErrorId();
  return (
    <ThemedText
      id={id}
      role={isError ? 'alert' : 'status'}
      align="center"
      color={isError ? colors.red : SUCCESS_COLOR}
      useDefaultLineHeight
    >
      {message}
    </ThemedText>
  );
}
