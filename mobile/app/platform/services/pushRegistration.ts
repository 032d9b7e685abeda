import { osName } from 'expo-device';
import { getDevicePushTokenAsync } from 'expo-notifications';
import type { GetPushRegistration } from './pushRegistration.types';

export const getPushRegistration: GetPushRegistration = async () => {
  const { data } = await getDevicePushTokenAsync();
  return { registrationToken: data, deviceType: osName };
};
