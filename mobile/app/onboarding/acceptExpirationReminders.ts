import { send } from '../core/data/send';
import { completeOnce } from '../core/onboarding/onboardingProgress';
import { fetchUser } from '../core/user/currentUser';
import { UPDATE_NOTIFICATION_PREFERENCES_MUTATION } from '../core/user/userCatalog';

/** Turns on reminders of expiring food. Called once the user has allowed notifications. */
export async function acceptExpirationReminders() {
  const variables = { expiringPurchases: true };
  if (!(await send(UPDATE_NOTIFICATION_PREFERENCES_MUTATION, variables, Boolean))) return false;
  await completeOnce('ACCEPT_EXPIRATION_WAIVER');
  await fetchUser();
  return true;
}
