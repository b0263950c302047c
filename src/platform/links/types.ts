export interface Links {
  /** Rejects if the system can't open the link. */
  open(url: string): Promise<void>;
  /** The link that launched the app. */
  initialUrl(): Promise<string | null>;
  /** Links that arrive while the app runs. */
  subscribe(listener: (url: string) => void): () => void;
}
