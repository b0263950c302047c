export interface Cookies {
  /** Removes the cookies of the web views and of the application's own requests. */
  clearAll(): Promise<void>;
}
