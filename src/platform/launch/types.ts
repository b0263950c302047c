export type LaunchProperties = {
  /** Whether the app was launched in the background. */
  isHeadless?: boolean;
};
