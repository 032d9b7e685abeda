export type SystemSettings = {
  /** Whether the system's settings have a page for this application. */
  hasApplicationSettings: boolean;
  /** Opens that page. Resolves to false if there is none. */
  openApplicationSettings(): Promise<boolean>;
};
