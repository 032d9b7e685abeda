/** Opens the application's page in the system's settings. Resolves to false if there is none. */
export type OpenApplicationSettings = () => Promise<boolean>;
