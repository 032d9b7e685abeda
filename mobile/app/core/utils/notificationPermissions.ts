import { notifications } from '../../platform/services/notifications';

export const hasNotificationPermissions = () => notifications.hasPermission();

/** Asks the user for permission, and throws when they refuse. */
export async function requestNotificationPermissions() {
  if (!(await notifications.requestPermission())) throw new Error('Notifications not enabled');
}
