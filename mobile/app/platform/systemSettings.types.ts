/** Opens the application's page in the system's settings. Resolves to whether there is one. */
export type OpenApplicationSettings = () => Promise<boolean>;
