export interface Splash {
  /** Call at module load to keep the splash screen up until `hide`. */
  keep(): void;
  hide(): Promise<void>;
}
