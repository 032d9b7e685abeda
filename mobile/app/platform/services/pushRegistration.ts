import { osName } from 'expo-device';
import { getDevicePushTokenAsync } from 'expo-notifications';
import { createNotificationChannel } from './notificationChannel';
import type { GetPushRegistration } from './pushRegistration.types';

export const getPushRegistration: GetPushRegistration = async () => {
  // Older phones show messages without ever asking for permission.
  await createNotificationChannel();
  const { data } = await getDevicePushTokenAsync();
  return { registrationToken: data, deviceType: osName };
};
