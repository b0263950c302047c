export type AnalyticsOptions = {
  /** An empty key keeps the client quiet. */
  key: string;
  /** Where the events go; the service's own address when absent or empty. */
  address?: string;
};

export interface Analytics {
  start(options: AnalyticsOptions): void;
  logEvent(name: string, properties: Record<string, unknown>): void;
  setUser(id: string | null, properties?: Record<string, string>): void;
}
