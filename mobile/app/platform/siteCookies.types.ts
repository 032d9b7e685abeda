/** By name; a site's cookies have more fields, which differ from platform to platform. */
export type Cookies = Record<string, { name: string; value: string }>;

/** The cookies that a web site has set in the application's web views, those hidden from scripts included. */
export type ReadSiteCookies = (site: string) => Promise<Cookies>;

export type WriteSiteCookies = (site: string, cookies: Cookies) => Promise<void>;

/**
 * Signs the user out of these web sites. A phone forgets all that its web views have shown: retailers
 * sign their users in on other addresses as well.
 */
export type ForgetSites = (sites: readonly string[]) => Promise<void>;
