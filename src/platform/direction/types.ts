export interface Direction {
  /** The current layout direction. Changing it requires a restart. */
  isRTL(): boolean;
  set(rtl: boolean): void;
}
