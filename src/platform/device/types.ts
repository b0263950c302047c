import type { EdgeInsets } from 'react-native-safe-area-context';

export interface Device {
  system: 'ios' | 'android' | 'web';
  isTablet: boolean;
  /** An iPhone without a home button: a notch or an island above, the home indicator below. */
  readonly hasNotch: boolean;
  /** The maker's identifier, such as "iPad8,3"; on Android the model's name. */
  model: string;
  systemVersion: string;
  apiLevel: number | null;
  /** The dev server's host. */
  developerHost: string;
  /** With `safe`, includes the notch. */
  statusBarHeight(safe: boolean): number;
  /** Takes `statusBarHeight` and, on iOS, `hasNotch` from the window's insets. */
  readInsets(insets: EdgeInsets): void;
}
