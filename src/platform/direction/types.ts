export interface Direction {
  /** How the running application is laid out; a change of direction needs a restart. */
  isRTL(): boolean;
  set(rtl: boolean): void;
}
