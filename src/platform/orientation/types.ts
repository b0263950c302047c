export type ScreenOrientation = 'portrait' | 'landscape';

export type ScreenSize = { width: number; height: number };

export interface Orientation {
  lockPortrait(): Promise<void>;
  unlock(): Promise<void>;
  /** A square screen counts as landscape. */
  current(): ScreenOrientation;
  /** The whole screen; in the browser, where the application owns no more than that, the page. */
  screenSize(): ScreenSize;
}
