import { keyValueStorage } from '../../platform/keyValueStorage';
import { randomUUID } from '../../platform/randomUUID';
import { logError } from '../logging/log';

const DEVICE_UUID_KEY = 'DEVICE_UUID_KEY';

let deviceUuid: string | undefined;

function makeDeviceUUID() {
  const made = randomUUID();
  keyValueStorage.setItem(DEVICE_UUID_KEY, made).catch(logError);
  return made;
}

/** One per installation; it survives a log-out. */
export async function initializeDeviceUUID() {
  try {
    if (deviceUuid) return deviceUuid;
    const stored = await keyValueStorage.getItem(DEVICE_UUID_KEY);
    // Another caller may have made one in the meantime.
    deviceUuid ??= stored ?? makeDeviceUUID();
  } catch (error) {
    logError(error);
  }
  return deviceUuid;
}

export const getDeviceUUID = () => deviceUuid;
