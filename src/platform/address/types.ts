export interface Address {
  /** The app's current URL. Browser only. */
  current(): string | null;
  /** Whether the app set the URL itself, as opposed to a typed URL or an outside link. */
  isOwn(): boolean;
}
