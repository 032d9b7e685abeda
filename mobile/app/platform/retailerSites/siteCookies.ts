import CookieManager from '@preeternal/react-native-cookie-manager';
import type { ForgetSites, ReadSiteCookies, WriteSiteCookies } from './siteCookies.types';
import { forgetSiteStorage } from './siteStorage';

export const readSiteCookies: ReadSiteCookies = site =>
  CookieManager.get(site, { iosCookieStore: 'webKit' });

export const writeSiteCookies: WriteSiteCookies = async (site, cookies) => {
  for (const cookie of Object.values(cookies)) {
    await CookieManager.set(site, cookie, { iosCookieStore: 'webKit' });
  }
};

export const forgetSites: ForgetSites = async () => {
  await Promise.all([CookieManager.clearAllStores(), forgetSiteStorage()]);
};
