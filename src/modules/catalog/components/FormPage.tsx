import type { ReactNode, RefObject } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { metrics } from '#/kit/theme/metrics';

import { usePageLayout } from './usePageLayout';

interface FormPageProps {
  /** The inputs to keep above the keyboard. */
  inputs: RefObject<TextInput | null>[];
  children: ReactNode;
}

export function FormPage({ inputs, children }: FormPageProps) {
  const { paddingHorizontal, paddingBottom } = usePageLayout();
  return (
    <KeyboardAwareContainer
      style={[styles.form, { paddingHorizontal, paddingBottom }]}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
      getTextInputRefs={() => inputs.map(({ current }) => current)}
    >
      {children}
    </KeyboardAwareContainer>
  );
}

const styles = StyleSheet.create({ form: { gap: metrics.GRIDx4, paddingTop: metrics.PAGE_PADDING } });
