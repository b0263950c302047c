import { device } from '#/platform/device';

type Side = 'left' | 'right';

export const getOppositeSide = (side: Side): Side => (side === 'left' ? 'right' : 'left');

/**
 * Devices take "left" for the side where a line starts and mirror it with the layout, the browser takes it at
 * its word. An author who wrote "left" has meant the left.
 */
export const toLayoutSide = (side: Side, isRTL: boolean): Side =>
  isRTL && device.system !== 'web' ? getOppositeSide(side) : side;

/** The alignment with the side where a line starts. */
export const getStartSide = (isRTL: boolean): Side => (isRTL && device.system === 'web' ? 'right' : 'left');
