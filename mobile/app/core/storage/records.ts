import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { secureStorage } from '../../platform/storage/secureStorage';
import { openLegacyCredentials } from './legacyCredentials';
import { readSecret } from './readSecret';

const IS_FACEBOOK = 'IS_FACEBOOK';
const LAST_USER_INVOICES_CHECKED = 'LAST_USER_INVOICES_CHECKED';
const LAST_USER_INVOICES_CHECKED_BACKGROUND = 'LAST_USER_INVOICES_CHECKED_BACKGROUND';

const lastFullCrawlKey = (storeId: string) => `STORE_ORDERS_LAST_FULL_CRAWL_${storeId}`;
const RETAILER_SESSIONS_USER = 'RETAILER_SESSIONS_USER';

const SESSION_TO_END = 'SESSION_TO_END';

const cookiesKey = (site: string) => `COOKIES_${site}`;
const webStorageKey = (site: string) => `WEB_STORAGE_${site}`;
const authAttemptsKey = (site: string) => `WEB_AUTH_ATTEMPTS_${site}`;
const storeCredentialsKey = (userId: string, storeId: string) => `STORE_CREDS_${userId}_${storeId}`;

export type StoreCredentials = { email: string; password: string };
/** A retailer's cookies for a signed-in user. Only that retailer's provider reads them. */
type CookieDictionary = Record<string, { name: string; value: string }>;
type WebStorageTokens = Record<string, unknown>;

const parsed = <Value>(text: string | null): Value | null =>
  text === null ? null : JSON.parse(text);

export const isFacebookAuthSet = (isFacebook: boolean) =>
  keyValueStorage.setItem(IS_FACEBOOK, JSON.stringify(isFacebook));
export const isFacebookAuthGet = async () =>
  parsed<boolean>(await keyValueStorage.getItem(IS_FACEBOOK)) === true;

export const getLastUserInvoicesChecked = () => keyValueStorage.getItem(LAST_USER_INVOICES_CHECKED);
export const saveLastUserInvoicesChecked = (time: string) =>
  keyValueStorage.setItem(LAST_USER_INVOICES_CHECKED, time);

export const getLastUserInvoicesCheckedBackground = () =>
  keyValueStorage.getItem(LAST_USER_INVOICES_CHECKED_BACKGROUND);
export const saveLastUserInvoicesCheckedBackground = (time: string) =>
  keyValueStorage.setItem(LAST_USER_INVOICES_CHECKED_BACKGROUND, time);

export const getStoreOrdersLastFullCrawl = (storeId: string) =>
  keyValueStorage.getItem(lastFullCrawlKey(storeId));
export const saveStoreOrdersLastFullCrawl = (storeId: string, time: string) =>
  keyValueStorage.setItem(lastFullCrawlKey(storeId), time);

export const getCookies = async (site: string) =>
  parsed<CookieDictionary>(await readSecret(cookiesKey(site)));
export const saveCookies = (cookies: CookieDictionary, site: string) =>
  secureStorage.setItem(cookiesKey(site), JSON.stringify(cookies));

export const getWebStorage = async (site: string) =>
  parsed<WebStorageTokens>(await readSecret(webStorageKey(site)));
export const saveWebStorage = (tokens: WebStorageTokens, site: string) =>
  secureStorage.setItem(webStorageKey(site), JSON.stringify(tokens));

/** The user whose retailer accounts this device is signed in to. */
export const getRetailerSessionsUser = () => keyValueStorage.getItem(RETAILER_SESSIONS_USER);
export const saveRetailerSessionsUser = (userId: string) =>
  keyValueStorage.setItem(RETAILER_SESSIONS_USER, userId);

export const removeRetailerSession = (site: string) =>
  Promise.all([cookiesKey, webStorageKey].map(key => secureStorage.removeItem(key(site))));

export const getAuthAttempts = async (site: string) =>
  Number.parseInt((await keyValueStorage.getItem(authAttemptsKey(site))) ?? '0', 10);
export const saveAuthAttempts = (count: number, site: string) =>
  keyValueStorage.setItem(authAttemptsKey(site), String(count));

export const getUserStoreCredentials = async (userId: string, storeId: string) =>
  parsed<StoreCredentials>(
    await readSecret(storeCredentialsKey(userId, storeId), openLegacyCredentials),
  );
export const saveUserStoreCredentials = (
  userId: string,
  storeId: string,
  email: string,
  password: string,
) =>
  secureStorage.setItem(
    storeCredentialsKey(userId, storeId),
    JSON.stringify({ email, password } satisfies StoreCredentials),
  );
export const removeUserStoreCredentials = (userId: string, storeId: string) =>
  secureStorage.removeItem(storeCredentialsKey(userId, storeId));

/** The id of a session that still has to be ended at the back end. It can't be used to sign in. */
export const getSessionToEnd = () => keyValueStorage.getItem(SESSION_TO_END);
export const saveSessionToEnd = (id: string) => keyValueStorage.setItem(SESSION_TO_END, id);
export const removeSessionToEnd = () => keyValueStorage.removeItem(SESSION_TO_END);
