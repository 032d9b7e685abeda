import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { secureStorage } from '../../platform/storage/secureStorage';
import { signedInMark } from '../../platform/storage/signedInMark';
import { logUserOut } from '../actions/sessionActions';
import { appStore } from '../store/appStore';
import { readSecret } from './readSecret';
import { writeQueue } from './writeQueue';

const AUTH_TOKEN = 'AUTH_TOKEN';

// Kept in memory, so that requests don't wait for the storage. Undefined until the stored token has
// been read.
let sessionToken: string | null | undefined;
const changeStoredToken = writeQueue();

/** Deletes the stored token only: requests are still signed until `signOut` or the next start. */
export function removeStoredToken() {
  signedInMark.remove();
  return changeStoredToken(async () => {
    await Promise.all([
      secureStorage.removeItem(AUTH_TOKEN),
      keyValueStorage.removeItem(AUTH_TOKEN),
    ]);
  });
}

export async function getToken() {
  if (sessionToken === undefined) {
    const stored = await readSecret(AUTH_TOKEN);
    if (sessionToken === undefined) sessionToken = stored;
  }
  return sessionToken;
}

export const isCurrentToken = (token: string) => token === sessionToken;

export function saveToken(token: string) {
  sessionToken = token;
  signedInMark.set();
  return changeStoredToken(() => secureStorage.setItem(AUTH_TOKEN, token));
}

export async function signOut() {
  try {
    appStore.dispatch(logUserOut());
  } finally {
    sessionToken = null;
    await removeStoredToken();
  }
}
