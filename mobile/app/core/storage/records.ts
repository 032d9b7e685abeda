import { keyValueStorage } from '../../platform/keyValueStorage';
import { secureStorage } from '../../platform/secureStorage';
import { logUserOut } from '../actions/sessionActions';
import { appStore } from '../store/appStore';
import { inTurn } from './inTurn';
import { openLegacyCredentials } from './legacyCredentials';

const AUTH_TOKEN = 'AUTH_TOKEN';
const IS_FACEBOOK = 'IS_FACEBOOK';
const LAST_USER_INVOICES_CHECKED = 'LAST_USER_INVOICES_CHECKED';
const LAST_USER_INVOICES_CHECKED_BACKGROUND = 'LAST_USER_INVOICES_CHECKED_BACKGROUND';

const lastFullCrawlKey = (storeId: string) => `STORE_ORDERS_LAST_FULL_CRAWL_${storeId}`;
const cookiesKey = (site: string) => `COOKIES_${site}`;
const webStorageKey = (site: string) => `WEB_STORAGE_${site}`;
const authAttemptsKey = (site: string) => `WEB_AUTH_ATTEMPTS_${site}`;
const storeCredentialsKey = (userId: string, storeId: string) => `STORE_CREDS_${userId}_${storeId}`;

export type StoreCredentials = { email: string; password: string };
/** What a retailer's site keeps for a signed-in user; only its provider looks inside. */
type CookieDictionary = Record<string, { name: string; value: string }>;
export type WebStorageTokens = Record<string, unknown>;

const asStored = async (legacy: string) => legacy;

/** Earlier versions kept secrets in plain storage: the first read moves them. */
async function readSecret(key: string, openLegacy = asStored) {
  const stored = await secureStorage.getItem(key);
  if (stored !== null) return stored;
  const legacy = await keyValueStorage.getItem(key);
  if (legacy === null) return null;
  const value = await openLegacy(legacy);
  if (value === '') return null;
  await secureStorage.setItem(key, value);
  await keyValueStorage.removeItem(key);
  return value;
}

const parsed = <Value>(text: string | null): Value | null =>
  text === null ? null : JSON.parse(text);

// Held in memory, so that the first request after signing in doesn't wait for the storage.
// Undefined until the stored one has been read.
let sessionToken: string | null | undefined;
const changeStoredToken = inTurn();

/** Each write stores what holds by then. */
const storeSessionToken = () =>
  changeStoredToken(async () => {
    if (sessionToken) return secureStorage.setItem(AUTH_TOKEN, sessionToken);
    await Promise.all([
      secureStorage.removeItem(AUTH_TOKEN),
      keyValueStorage.removeItem(AUTH_TOKEN),
    ]);
  });

export async function getToken() {
  if (sessionToken === undefined) {
    const stored = await readSecret(AUTH_TOKEN);
    if (sessionToken === undefined) sessionToken = stored;
  }
  return sessionToken;
}

export function saveToken(token: string) {
  sessionToken = token;
  return storeSessionToken();
}

export async function signOut() {
  try {
    appStore.dispatch(logUserOut());
  } finally {
    sessionToken = null;
    await storeSessionToken();
  }
}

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
