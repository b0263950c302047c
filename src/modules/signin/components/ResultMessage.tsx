import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

import { colors } from '#/core/colors';
import { useErrorId } from '#/kit/forms/ErrorScope';
import { ThemedText } from '#/kit/text/ThemedText';

interface ResultMessageProps {
  message: string;
  isError: boolean;
}

/** A request's result. Browsers announce it through its role; devices need an explicit call. */
export function ResultMessage({ message, isError }: ResultMessageProps) {
  useEffect(() => AccessibilityInfo.announceForAccessibility(message), [message]);
  const id = useErrorId();
  return (
    <ThemedText
      id={id}
      role={isError ? 'alert' : 'status'}
      align="center"
      color={isError ? colors.red : colors.green}
      useDefaultLineHeight
    >
      {message}
    </ThemedText>
  );
}
