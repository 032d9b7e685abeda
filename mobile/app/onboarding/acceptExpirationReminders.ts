import { send } from '../core/graphql/send';
import { completeOnce } from '../core/onboarding/onboardingProgress';
import { fetchUser } from '../core/user/currentUser';
import { UPDATE_NOTIFICATION_PREFERENCES_MUTATION } from '../core/user/withUpdateUser';

/** Once messages are allowed: the household hears of food that won't keep much longer. */
export async function acceptExpirationReminders() {
  const variables = { expiringPurchases: true };
  if (!(await send(UPDATE_NOTIFICATION_PREFERENCES_MUTATION, variables, Boolean))) return false;
  await completeOnce('ACCEPT_EXPIRATION_WAIVER');
  await fetchUser();
  return true;
}
