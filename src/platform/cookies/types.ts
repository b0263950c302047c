export interface Cookies {
  /**
   * Removes what pages have stored in web views, and the cookies of the app's own requests. On iOS, also their
   * stored responses.
   */
  clearAll(): Promise<void>;
}
