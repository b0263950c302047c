export interface Network {
  isConnected(): Promise<boolean>;
  /** Calls the listener with the present state first, then on every change. */
  subscribe(listener: (connected: boolean) => void): () => void;
}
