/** Opens the application's page in the system's settings; answers whether there is one. */
export type OpenApplicationSettings = () => Promise<boolean>;
