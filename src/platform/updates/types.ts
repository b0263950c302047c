export interface Updates {
  /** The running OTA update; null when running the embedded bundle. */
  installedUpdate(): Promise<{ id: string } | null>;
  /** Checks for an update whenever the app is foregrounded. It is applied at the next launch. */
  checkOnResume(): () => void;
  restart(): Promise<void>;
}
