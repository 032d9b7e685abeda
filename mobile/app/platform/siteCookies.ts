import CookieManager from '@preeternal/react-native-cookie-manager';
import type { ReadSiteCookies } from './siteCookies.types';

export const readSiteCookies: ReadSiteCookies = site =>
  CookieManager.get(site, { iosCookieStore: 'webKit' });
