import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { FieldLabel } from './FieldLabel';

export function LabelledField({ label, children }: PropsWithChildren<{ label?: string }>) {
  if (!label) return children;
  return (
    <View>
      <FieldLabel label={label} />
      {children}
    </View>
  );
}
