import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { ErrorScope } from '#/kit/forms/ErrorScope';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { Entrance } from './Entrance';
import { ResultMessage } from './ResultMessage';

interface AuthFormProps {
  title?: string;
  error?: string;
  children: ReactNode;
}

export function AuthForm({ title, error, children }: AuthFormProps) {
  const { loginFontColor } = useColors();
  const ref = useFocusTarget(error);
  return (
    <Entrance ref={ref} style={styles.column}>
      {title && (
        <ThemedText
          role="heading"
          aria-level={1}
          weight="bold"
          size="m"
          align="center"
          color={loginFontColor}
        >
          {title}
        </ThemedText>
      )}
      <ErrorScope error={error}>
        {error ? <ResultMessage message={error} isError /> : null}
        {children}
      </ErrorScope>
    </Entrance>
  );
}

const styles = StyleSheet.create({
  column: { gap: metrics.GRIDx3 },
});
