import {
  getRetailerSessionsUser,
  removeRetailerSession,
  saveRetailerSessionsUser,
} from '../core/storage/records';
import { knownUser } from '../core/user/currentUser';
import { settings } from '../platform/settings';
import { forgetSiteCookies } from '../platform/siteCookies';

/**
 * Sessions at retailers outlive the log-out, so that users needn't sign in there again. The next user of
 * the device must not inherit them: their pantry would get somebody else's purchases.
 */
export async function keepRetailerSessionsApart() {
  const userId = knownUser()?.id;
  const earlierUserId = await getRetailerSessionsUser();
  if (!userId || userId === earlierUserId) return;
  if (earlierUserId) {
    const sites = Object.values(settings.retailerSites);
    await forgetSiteCookies(sites);
    await Promise.all(sites.map(removeRetailerSession));
  }
  await saveRetailerSessionsUser(userId);
}
