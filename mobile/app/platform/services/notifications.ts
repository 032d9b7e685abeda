import {
  AndroidImportance,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponseAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  requestPermissionsAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';
import { keyValueStorage } from '../storage/keyValueStorage';
import type { Notifications } from './notifications.types';

const isAllowed = ({ granted, ios }: NotificationPermissionsStatus) =>
  granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;

const requestOf = (response: NotificationResponse) => response.notification.request;

/** On iPhones, the back end's data are in the trigger. */
function dataOf(response: NotificationResponse) {
  const { content, trigger } = requestOf(response);
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  return content.data ?? payload ?? {};
}

/** The last notification that has started the application, also in an earlier run. */
const LAUNCH_NOTIFICATION = 'LAUNCH_NOTIFICATION';

let launchId: string | undefined;

export const notifications: Notifications = {
  hasPermission: async () => isAllowed(await getPermissionsAsync()),
  requestPermission: async () => {
    // Android needs a channel before it can ask for permission. On other systems this does nothing.
    await setNotificationChannelAsync('default', {
      name: 'Larderix',
      importance: AndroidImportance.DEFAULT,
    });
    return isAllowed(await requestPermissionsAsync());
  },
  getLaunchNotification: async () => {
    const response = await getLastNotificationResponseAsync();
    if (!response) return undefined;
    launchId = requestOf(response).identifier;
    // Android reports it again whenever it creates the window anew.
    clearLastNotificationResponse();
    if ((await keyValueStorage.getItem(LAUNCH_NOTIFICATION)) === launchId) return undefined;
    await keyValueStorage.setItem(LAUNCH_NOTIFICATION, launchId);
    return dataOf(response);
  },
  onOpened: listener => {
    const subscription = addNotificationResponseReceivedListener(response => {
      // Some phones also call the first listener with the notification that started the
      // application.
      if (requestOf(response).identifier !== launchId) listener(dataOf(response));
    });
    return () => subscription.remove();
  },
};
