import {
  getCookies,
  getRetailerSessionsUser,
  removeRetailerSession,
  removeUserStoreCredentials,
  saveRetailerSessionsUser,
  saveUserStoreCredentials,
} from '../core/storage/records';
import { knownUser } from '../core/user/currentUser';
import { forgetSites, writeSiteCookies } from '../platform/retailerSites/siteCookies';
import { settings } from '../platform/settings/settings';
import { siteOf } from './siteOf';
import type { StoreRecord } from './storeConnectionActions';

/**
 * Sessions at retailers continue after signing out, so that users needn't sign in there again. They
 * are deleted when another user signs in, who would otherwise import somebody else's purchases.
 */
export async function keepRetailerSessionsApart() {
  const userId = knownUser()?.id;
  const earlierUserId = await getRetailerSessionsUser();
  if (!userId || userId === earlierUserId) return;
  if (earlierUserId) await forgetRetailerSessions();
  await saveRetailerSessionsUser(userId);
}

/**
 * Saves the name and password for sites that end their sessions so early that the application must
 * sign in again.
 */
export async function rememberSignIn(
  store: StoreRecord,
  { email, password }: { email?: unknown; password?: unknown },
) {
  const userId = knownUser()?.id;
  if (!userId || !email || !password) return;
  await saveUserStoreCredentials(userId, store.id, String(email), String(password));
}

export async function forgetSignIn(store: StoreRecord) {
  const userId = knownUser()?.id;
  if (userId) await removeUserStoreCredentials(userId, store.id);
}

async function forgetRetailerSessions() {
  const sites = [...Object.values(settings.retailerSites), ...Object.values(settings.storeSites)];
  await forgetSites(sites);
  await Promise.all(sites.map(removeRetailerSession));
}

/** Called after a connection was deleted, so that the next one starts with a new sign-in. */
export async function forgetRetailerAccount(store: StoreRecord) {
  await forgetSignIn(store);
  await forgetRetailerSession(store);
}

/** The sessions at other retailers are kept. */
export async function forgetRetailerSession(store: StoreRecord) {
  const site = siteOf(store);
  if (!site) return;
  await forgetSites([site]);
  await removeRetailerSession(site);
  for (const other of new Set(Object.values(settings.storeSites))) {
    const cookies = await getCookies(other);
    if (cookies) await writeSiteCookies(other, cookies);
  }
}
