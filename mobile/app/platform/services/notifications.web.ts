import type { NotificationData, Notifications } from './notifications.types';

// Browsers receive no push notifications. To try what an opened one does, dispatch this event on
// the window: new CustomEvent('notificationopened', { detail: { type } }).
const OPENED = 'notificationopened';

const isSupported = 'Notification' in globalThis;

export const notifications: Notifications = {
  arriveHere: false,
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
