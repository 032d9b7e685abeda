/** Leads to where the newest version of the application is to be had. */
export type InstallNewVersion = () => Promise<unknown>;
