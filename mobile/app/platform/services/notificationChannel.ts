import { AndroidImportance, setNotificationChannelAsync } from 'expo-notifications';

/** Android shows messages only in a channel. On other systems this does nothing. */
export const createNotificationChannel = () =>
  setNotificationChannelAsync('default', {
    name: 'Larderix',
    importance: AndroidImportance.DEFAULT,
  });
