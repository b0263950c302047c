import type { ScreenOrientation, ScreenSize } from './orientation.types';

export const orientationOf = ({ width, height }: ScreenSize): ScreenOrientation =>
  width >= height ? 'landscape' : 'portrait';
