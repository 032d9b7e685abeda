import {
  getCookies,
  getRetailerSessionsUser,
  removeRetailerSession,
  removeUserStoreCredentials,
  saveRetailerSessionsUser,
} from '../core/storage/records';
import { knownUser } from '../core/user/currentUser';
import { settings } from '../platform/settings';
import { forgetSites, readSiteCookies } from '../platform/siteCookies';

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

async function forgetRetailerSessions() {
  const sites = Object.values(settings.retailerSites);
  await forgetSites(sites);
  await Promise.all(sites.map(removeRetailerSession));
}

/** After its connection was deleted: the next one begins with a sign-in, perhaps to another account. */
export async function forgetRetailerAccount(storeId: string) {
  const userId = knownUser()?.id;
  if (userId) await removeUserStoreCredentials(userId, storeId);
  await forgetRetailerSessions();
}

/** What the web views hold of the site, else what was saved when they still held something. */
export async function getCurrentCookies(site: string) {
  const [live, saved] = await Promise.all([readSiteCookies(site), getCookies(site)]);
  return Object.keys(live ?? {}).length > 0 || !saved ? live : saved;
}
