import CookieManager from '@preeternal/react-native-cookie-manager';
import type { ForgetSites, ReadSiteCookies } from './siteCookies.types';
import { forgetSiteStorage } from './siteStorage';

export const readSiteCookies: ReadSiteCookies = site =>
  CookieManager.get(site, { iosCookieStore: 'webKit' });

/** Retailers sign their users in on other addresses as well: nothing of any site stays. */
export const forgetSites: ForgetSites = async () => {
  await Promise.all([CookieManager.clearAllStores(), forgetSiteStorage()]);
};
