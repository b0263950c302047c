export interface Network {
  isConnected(): Promise<boolean>;
  /** Calls the listener with the current state, then on every change. */
  subscribe(listener: (connected: boolean) => void): () => void;
}
