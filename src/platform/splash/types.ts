export interface Splash {
  /** Call it while the application's code loads: the splash screen then stays until it is hidden. */
  keep(): void;
  hide(): Promise<void>;
}
