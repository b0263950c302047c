type AnalyticsOptions = {
  /** An empty key disables analytics. */
  key: string;
  /** The events endpoint. Defaults to the service's own. */
  address?: string;
};

export interface Analytics {
  start(options: AnalyticsOptions): void;
  logEvent(name: string, properties: Record<string, unknown>): void;
  setUser(id: string | null, properties?: Record<string, string>): void;
}
