import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { FieldLabel } from './FieldLabel';

/** A field below its label, where it has one. */
export function LabelledField({ label, children }: PropsWithChildren<{ label?: string }>) {
  if (!label) return children;
  return (
    <View>
      <FieldLabel label={label} />
      {children}
    </View>
  );
}
