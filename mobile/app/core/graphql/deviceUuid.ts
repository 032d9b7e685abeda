import { keyValueStorage } from '../../platform/keyValueStorage';
import { randomUUID } from '../../platform/randomUUID';
import { logError } from '../logging/log';

const DEVICE_UUID_KEY = 'DEVICE_UUID_KEY';

let deviceUuid: string | undefined;

/** One per installation; it survives a log-out. */
export async function initializeDeviceUUID() {
  try {
    const stored = deviceUuid ?? (await keyValueStorage.getItem(DEVICE_UUID_KEY));
    // Who asked at the same time may have made one meanwhile.
    deviceUuid ??= stored ?? undefined;
    if (!deviceUuid) {
      deviceUuid = randomUUID();
      keyValueStorage.setItem(DEVICE_UUID_KEY, deviceUuid).catch(logError);
    }
  } catch (error) {
    logError(error);
  }
  return deviceUuid;
}

export const getDeviceUUID = () => deviceUuid;
