import {
  getCookies,
  getRetailerSessionsUser,
  removeRetailerSession,
  removeUserStoreCredentials,
  saveRetailerSessionsUser,
  saveUserStoreCredentials,
} from '../core/storage/records';
import { knownUser } from '../core/user/currentUser';
import { settings } from '../platform/settings';
import { forgetSites, writeSiteCookies } from '../platform/siteCookies';
import type { StoreRecord } from './storeConnectionActions';
import { SUPPORTED_STORES, siteOf } from './supportedStores';

/**
 * Sessions at retailers outlive the log-out, so that users needn't sign in there again. The next user of
 * the device must not inherit them: their pantry would get somebody else's purchases.
 */
export async function keepRetailerSessionsApart() {
  const userId = knownUser()?.id;
  const earlierUserId = await getRetailerSessionsUser();
  if (!userId || userId === earlierUserId) return;
  if (earlierUserId) await forgetRetailerSessions();
  await saveRetailerSessionsUser(userId);
}

/** For sites that forget their users so soon that the application signs them in again. */
export async function rememberSignIn(
  store: StoreRecord,
  { email, password }: { email?: unknown; password?: unknown },
) {
  const userId = knownUser()?.id;
  if (!userId || !email || !password) return;
  await saveUserStoreCredentials(userId, store.id, String(email), String(password));
}

async function forgetRetailerSessions() {
  const sites = [...Object.values(settings.retailerSites), ...Object.values(settings.bannerSites)];
  await forgetSites(sites);
  await Promise.all(sites.map(removeRetailerSession));
}

/**
 * After its connection was deleted: the next one begins with a sign-in, perhaps to another account.
 * The sessions at other retailers stay.
 */
export async function forgetRetailerAccount(store: StoreRecord) {
  const userId = knownUser()?.id;
  if (userId) await removeUserStoreCredentials(userId, store.id);
  const site = siteOf(store);
  if (!site) return;
  await forgetSites([site]);
  await removeRetailerSession(site);
  const others = new Set(Object.keys(SUPPORTED_STORES).map(name => siteOf({ id: '', name })));
  for (const other of others) {
    const cookies = other && (await getCookies(other));
    if (cookies) await writeSiteCookies(other, cookies);
  }
}
