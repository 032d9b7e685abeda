/** Opens the page from which the latest version can be installed. */
export type InstallNewVersion = () => Promise<unknown>;
