export type LaunchProperties = {
  /** Whether nobody sees the application. */
  isHeadless?: boolean;
};
