import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

import { systemColors } from '#/core/colors';
import { useErrorId } from '#/kit/forms/ErrorScope';
import { ThemedText, type ThemedTextProps } from '#/kit/text/ThemedText';
import { animate } from '#/kit/theme/animate';

interface FieldErrorProps extends ThemedTextProps {
  message: string;
}

const DURATION = 500;

/** A validation error. Fades in so it doesn't startle someone who is still typing. */
export function FieldError({ message, ...props }: FieldErrorProps) {
  const id = useErrorId();
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fade = animate(opacity, { toValue: 1, duration: DURATION });
    fade.start();
    return () => fade.stop();
  }, [opacity]);

  return (
    <Animated.View id={id} role="alert" style={{ opacity }}>
      <ThemedText color={systemColors.alert.error.primary} useDefaultLineHeight {...props}>
        {message}
      </ThemedText>
    </Animated.View>
  );
}
