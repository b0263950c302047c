export type CrashReportsOptions = {
  /** The project address of the service; an empty one keeps the reports quiet. */
  address: string;
  environment: string;
  extras: Record<string, string>;
};

export type Breadcrumb = { category: string; message: string; data?: Record<string, unknown> };

export type CrashReportsUser = { id: string; username: string; subdomain: string };

export interface CrashReports {
  start(options: CrashReportsOptions): void;
  /** Replaces the release name of the installed build. */
  setRelease(release: string): void;
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  setUser(user: CrashReportsUser | null): void;
  /** Sent at level warning. */
  captureMessage(message: string): void;
  captureException(error: unknown): void;
  /** Ends the application in native code, to try the reporting chain. */
  crash(): void;
}
