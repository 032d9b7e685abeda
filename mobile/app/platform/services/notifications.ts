import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  requestPermissionsAsync,
} from 'expo-notifications';
import { keyValueStorage } from '../storage/keyValueStorage';
import { createNotificationChannel } from './notificationChannel';
import type { Notifications } from './notifications.types';

const isAllowed = ({ granted, ios }: NotificationPermissionsStatus) =>
  granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;

/** On iPhones, the back end's data are in the trigger. */
function dataOf({ notification }: NotificationResponse) {
  const { content, trigger } = notification.request;
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  return content.data ?? payload ?? {};
}

/**
 * The back end numbers its messages. On iPhones, the system's own identifier is the same for all
 * messages of one type, because a newer one replaces the last one.
 */
const idOf = (response: NotificationResponse) =>
  String(dataOf(response).message_to_user_id ?? response.notification.request.identifier);

/** The last notification that was read by `getLaunchNotification`, also in an earlier run. */
const LAUNCH_NOTIFICATION = 'LAUNCH_NOTIFICATION';

let launchId: string | undefined;

export const notifications: Notifications = {
  arriveHere: true,
  hasPermission: async () => isAllowed(await getPermissionsAsync()),
  requestPermission: async () => {
    // Android can't ask for permission before there is a channel.
    await createNotificationChannel();
    return isAllowed(await requestPermissionsAsync());
  },
  getLaunchNotification: async () => {
    const response = getLastNotificationResponse();
    if (!response) return undefined;
    launchId = idOf(response);
    // Android reports it again whenever it creates the window anew.
    clearLastNotificationResponse();
    if ((await keyValueStorage.getItem(LAUNCH_NOTIFICATION)) === launchId) return undefined;
    await keyValueStorage.setItem(LAUNCH_NOTIFICATION, launchId);
    return dataOf(response);
  },
  onOpened: listener => {
    const subscription = addNotificationResponseReceivedListener(response => {
      // Otherwise, the next session would open it again.
      clearLastNotificationResponse();
      // Some phones also call the first listener with the notification that started the
      // application.
      if (idOf(response) !== launchId) listener(dataOf(response));
    });
    return () => subscription.remove();
  },
};
