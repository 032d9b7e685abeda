import { completeOnce } from '../core/onboarding/onboardingProgress';
import { changeSettings } from '../core/user/changeSettings';

/** Turns on reminders of expiring food. Called once the user has allowed notifications. */
export function acceptExpirationReminders() {
  changeSettings('notifications', { expiringPurchases: true });
  return completeOnce('ACCEPT_EXPIRATION_WAIVER');
}
