export type CrashReports = {
  /** Without this call, or before it, reports are not sent. */
  start(projectAddress: string, environment: string): void;
  setRelease(release: string): void;
  setUser(user: { id: string; email?: string } | null): void;
  captureException(error: unknown): void;
  captureMessage(message: string, extra: Record<string, unknown>): void;
  addBreadcrumb(message: string, data: Record<string, unknown>): void;
};
