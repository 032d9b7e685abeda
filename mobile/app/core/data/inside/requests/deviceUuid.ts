import { keyValueStorage } from '../../../../platform/storage/keyValueStorage';
import { randomUUID } from '../../../../platform/storage/randomUUID';
import { logError } from '../../../logging/log';

const DEVICE_UUID_KEY = 'DEVICE_UUID_KEY';

let deviceUuid: string | undefined;

function makeDeviceUUID() {
  const made = randomUUID();
  keyValueStorage.setItem(DEVICE_UUID_KEY, made).catch(logError);
  return made;
}

/** Each installation has one id, which stays the same after signing out. */
export async function initializeDeviceUUID() {
  try {
    if (deviceUuid) return deviceUuid;
    const stored = await keyValueStorage.getItem(DEVICE_UUID_KEY);
    // Another caller may have created an id in the meantime.
    deviceUuid ??= stored ?? makeDeviceUUID();
  } catch (error) {
    logError(error);
  }
  return deviceUuid;
}

export const getDeviceUUID = () => deviceUuid;
