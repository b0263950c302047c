import type { Ref } from 'react';

export interface SignaturePadHandle {
  clear(): void;
  /** The drawing as a transparent PNG in base64, without a data URL prefix. */
  toPng(): Promise<string>;
}

export interface SignaturePadProps {
  ref?: Ref<SignaturePadHandle>;
  color: string;
  accessibilityLabel: string;
  /** Called at the start of each stroke. */
  onDraw: () => void;
}
