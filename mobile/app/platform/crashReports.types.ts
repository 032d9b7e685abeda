export type CrashReports = {
  /** Reports made before this call, or without it, go nowhere. */
  start(projectAddress: string, environment: string): void;
  setRelease(release: string): void;
  setUser(user: { id: string; email?: string } | null): void;
  captureException(error: unknown): void;
  captureMessage(message: string, extra: Record<string, unknown>): void;
  addBreadcrumb(message: string, data: Record<string, unknown>): void;
};
