export type SystemSettings = {
  /** Whether the system's settings have a page for this application. */
  hasApplicationSettings: boolean;
  /** Opens that page, if there is one. */
  openApplicationSettings(): Promise<void>;
};
