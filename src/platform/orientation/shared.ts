import type { ScreenOrientation, ScreenSize } from './types';

export const orientationOf = ({ width, height }: ScreenSize): ScreenOrientation =>
  width >= height ? 'landscape' : 'portrait';
