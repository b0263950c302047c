export interface Device {
  system: 'ios' | 'android' | 'web';
  isTablet: boolean;
  /** An iPhone without a home button: a notch or an island above, the home indicator below. */
  hasNotch: boolean;
  /** The maker's identifier, such as "iPad8,3"; on Android the model's name. */
  model: string;
  systemVersion: string;
  apiLevel: number | null;
  /** The machine that serves the application during development. */
  developerHost: string;
  /** `safe` asks for the height that keeps clear of a notch. */
  statusBarHeight(safe: boolean): number;
}
