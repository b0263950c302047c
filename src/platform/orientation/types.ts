export type ScreenOrientation = 'portrait' | 'landscape';

export type ScreenSize = { width: number; height: number };

export interface Orientation {
  lockPortrait(): Promise<void>;
  unlock(): Promise<void>;
  /** A square screen counts as landscape. */
  current(): ScreenOrientation;
  /** The full screen size; in the browser, the viewport. */
  screenSize(): ScreenSize;
}
