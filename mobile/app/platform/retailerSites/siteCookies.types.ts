/** The cookies by name. They have more fields, which differ between platforms. */
export type Cookies = Record<string, { name: string; value: string }>;

/**
 * Returns the cookies that a site has set in the application's web views, including those that
 * scripts can't read.
 */
export type ReadSiteCookies = (site: string) => Promise<Cookies>;

export type WriteSiteCookies = (site: string, cookies: Cookies) => Promise<void>;

/**
 * Signs the user out of these web sites. Phones delete the data of all web views, because retailers
 * also use other addresses for signing in.
 */
export type ForgetSites = (sites: readonly string[]) => Promise<void>;
