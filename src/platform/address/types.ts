export interface Address {
  /** What the application shows as its address while it runs: only a browser has one. */
  current(): string | null;
  /** Whether the application wrote the address; otherwise it was typed in, or somebody's link. */
  isOwn(): boolean;
}
