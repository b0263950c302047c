import { device } from '#/platform/device';

type Side = 'left' | 'right';

export const getOppositeSide = (side: Side): Side => (side === 'left' ? 'right' : 'left');

/** Devices mirror "left" in RTL and browsers don't. An author's "left" means the physical left. */
export const toLayoutSide = (side: Side, isRTL: boolean): Side =>
  isRTL && device.system !== 'web' ? getOppositeSide(side) : side;

/** The `textAlign` value for the start of a line. */
export const getStartSide = (isRTL: boolean): Side => (isRTL && device.system === 'web' ? 'right' : 'left');
