import type { NotificationData, Notifications } from './notifications.types';

// Pages get no push messages. An event of this name on the window stands in for an opened one, so
// that what it leads to can be tried: new CustomEvent('notificationopened', { detail: { type } }).
const OPENED = 'notificationopened';

const isSupported = 'Notification' in globalThis;

export const notifications: Notifications = {
  hasPermission: async () => isSupported && Notification.permission === 'granted',
  requestPermission: async () =>
    isSupported && (await Notification.requestPermission()) === 'granted',
  getLaunchNotification: async () => undefined,
  onOpened: listener => {
    const onEvent = (event: Event) => listener((event as CustomEvent<NotificationData>).detail);
    window.addEventListener(OPENED, onEvent);
    return () => window.removeEventListener(OPENED, onEvent);
  },
};
