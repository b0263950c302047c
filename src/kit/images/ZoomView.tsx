import type { ComponentProps } from 'react';
import { ResumableZoom } from 'react-native-zoom-toolkit';

export const MAX_ZOOM = 2;

const ONE_HOUR = 3_600_000;

/**
 * Zooms its child by pinch. The package's long press can't be switched off, and when it starts, it cancels every
 * other touch on the child. So it gets a duration that nobody reaches.
 */
export const ZoomView = (props: ComponentProps<typeof ResumableZoom>) => (
  <ResumableZoom maxScale={MAX_ZOOM} scaleMode="clamp" longPressDuration={ONE_HOUR} {...props} />
);
