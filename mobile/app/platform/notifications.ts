import {
  AndroidImportance,
  addNotificationResponseReceivedListener,
  getLastNotificationResponseAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  requestPermissionsAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';
import type { Notifications } from './notifications.types';

const isAllowed = ({ granted, ios }: NotificationPermissionsStatus) =>
  granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;

const requestOf = (response: NotificationResponse) => response.notification.request;

/** An iPhone keeps what a back end of one's own sent along in the trigger. */
function dataOf(response: NotificationResponse) {
  const { content, trigger } = requestOf(response);
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  return content.data ?? payload ?? {};
}

let launchId: string | undefined;

export const notifications: Notifications = {
  hasPermission: async () => isAllowed(await getPermissionsAsync()),
  requestPermission: async () => {
    // Android asks the user only when there is a channel to allow; elsewhere this does nothing.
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
    return dataOf(response);
  },
  onOpened: listener => {
    const subscription = addNotificationResponseReceivedListener(response => {
      // Some phones tell the first listener of the message that started the application, too.
      if (requestOf(response).identifier !== launchId) listener(dataOf(response));
    });
    return () => subscription.remove();
  },
};
