type CrashReportsOptions = {
  /** The DSN. An empty string disables reporting. */
  address: string;
  environment: string;
  extras: Record<string, string>;
};

type Breadcrumb = { category: string; message: string; data?: Record<string, unknown> };

type CrashReportsUser = { id: string; username: string; subdomain: string };

export interface CrashReports {
  start(options: CrashReportsOptions): void;
  /** Replaces the release name of the installed build. */
  setRelease(release: string): void;
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  setUser(user: CrashReportsUser | null): void;
  /** Sent at level warning. */
  captureMessage(message: string): void;
  captureException(error: unknown): void;
  /** Triggers a native crash, to test reporting. */
  crash(): void;
}
