export interface Device {
  system: 'ios' | 'android' | 'web';
  isTablet: boolean;
  /** An iPhone without a home button: a notch or an island above, the home indicator below. */
  hasNotch: boolean;
  /** The maker's identifier, such as "iPad8,3"; on Android the model's name. */
  model: string;
  systemVersion: string;
  apiLevel: number | null;
  /** The dev server's host. */
  developerHost: string;
  /** With `safe`, includes the notch. */
  statusBarHeight(safe: boolean): number;
}
