interface ReservedWindow {
  open(url: string): Promise<void>;
  /** Closes the window, unless it was used. */
  release(): void;
}

export interface Links {
  /** Browsers only open windows during a user gesture, so call this before requesting the URL. */
  reserveWindow(): ReservedWindow;
  /** Rejects if the system can't open the link. */
  open(url: string): Promise<void>;
  /** A link that searches for an address in the system's maps app. */
  mapSearchUrl(address: string): string;
  /** The link that launched the app. */
  initialUrl(): Promise<string | null>;
  /** Links that arrive while the app runs. */
  subscribe(listener: (url: string) => void): () => void;
}
