import type { NotificationData, Notifications } from './notifications.types';

// Browsers receive no push notifications. To try what an opened one does, dispatch this event on
// the window: new CustomEvent('notificationopened', { detail: { type } }).
const OPENED = 'notificationopened';

export const notifications: Notifications = {
  arriveHere: false,
  // The user's phones ask for permission themselves. The browser's own question would change
  // nothing.
  hasPermission: async () => true,
  requestPermission: async () => true,
  getLaunchNotification: async () => undefined,
  onOpened: listener => {
    const onEvent = (event: Event) => listener((event as CustomEvent<NotificationData>).detail);
    window.addEventListener(OPENED, onEvent);
    return () => window.removeEventListener(OPENED, onEvent);
  },
};
