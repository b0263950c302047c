export interface Cookies {
  /** Removes the cookies of the web views and of the app's own requests. */
  clearAll(): Promise<void>;
}
