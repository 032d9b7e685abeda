import CookieManager from '@preeternal/react-native-cookie-manager';
import type { ForgetSiteCookies, ReadSiteCookies } from './siteCookies.types';

export const readSiteCookies: ReadSiteCookies = site =>
  CookieManager.get(site, { iosCookieStore: 'webKit' });

/** Retailers sign their users in on other addresses as well: no site's cookies stay. */
export const forgetSiteCookies: ForgetSiteCookies = async () => {
  await CookieManager.clearAllStores();
};
