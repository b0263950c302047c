export interface Updates {
  /** The over-the-air update that is running; null when the code of the installed build runs. */
  installedUpdate(): Promise<{ id: string } | null>;
  /** Looks for an update each time the application comes to the foreground; the next start runs it. */
  checkOnResume(): () => void;
  restart(): Promise<void>;
}
