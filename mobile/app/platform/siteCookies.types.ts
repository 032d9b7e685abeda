/** By name; a site's cookies have more fields, which differ from platform to platform. */
export type Cookies = Record<string, { name: string; value: string }>;

/** The cookies that a web site has set in the application's web views, those hidden from scripts included. */
export type ReadSiteCookies = (site: string) => Promise<Cookies>;

/** Signs the user out of the web sites that the application's web views have shown. */
export type ForgetSites = (sites: readonly string[]) => Promise<void>;
