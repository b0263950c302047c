import type { NativeScrollEvent } from 'react-native';
import { type SharedValue, withTiming } from 'react-native-reanimated';

import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

/** How far the levels header has collapsed, from 0 to 1. */
export type Collapse = SharedValue<number>;

export const IMAGE_SIZE = 17 * metrics.GRIDx1;

/** At least as much as the header shrinks by. */
const HEIGHT_FREED = 28 * metrics.GRIDx1;
/**
 * The scroll distance that collapses the header. Android measures a drag against the list, which the header moves:
 * over a shorter distance than the height freed, a slow drag would scroll back and forth.
 */
const COLLAPSE_RANGE = device.system === 'ios' ? 10 : 1.5 * HEIGHT_FREED;

export const mix = (share: number, expanded: number, collapsed: number) => {
  'worklet';
  return expanded + share * (collapsed - expanded);
};

export function followScroll(
  collapse: Collapse,
  { contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent,
) {
  // A short list would fit into the freed space and jump back to its top, which makes the header flutter.
  const isTooShort = contentSize.height - layoutMeasurement.height < COLLAPSE_RANGE + HEIGHT_FREED;
  if (isTooShort && collapse.get() === 0) return;
  collapse.set(Math.min(Math.max(contentOffset.y / COLLAPSE_RANGE, 0), 1));
}

export const expandLevels = (collapse: Collapse) =>
  collapse.set(withTiming(0, { duration: metrics.LINEAR_LAYOUT_ANIMATION }));
