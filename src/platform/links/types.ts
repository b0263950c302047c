export interface Links {
  /** Rejects when the system refuses the link. */
  open(url: string): Promise<void>;
  /** The link that launched the application. */
  initialUrl(): Promise<string | null>;
  /** Links that arrive while the application runs. */
  subscribe(listener: (url: string) => void): () => void;
}
