import { client } from '../data/client';
import { readNow, refetch } from '../data/read';
import { logError } from '../logging/log';
import { USER_QUERY } from './userCatalog';

/**
 * The signed-in user as the screens show them, read from the cache; undefined or null while
 * unknown.
 */
export const knownUser = () => client.readQuery({ query: USER_QUERY }, true)?.me;

/** A guest is signed in, but has no e-mail address and password yet. */
export const isGuest = () => knownUser()?.isRegistered === false;

/** Reads the user from the back end; all screens that show the user update. */
export const fetchUser = () => readNow(USER_QUERY);

export async function refetchUserQuerySilent() {
  try {
    return await refetch(USER_QUERY);
  } catch (error) {
    logError(error);
    return undefined;
  }
}

/** Whether the signed-in user is the household's admin; false while the user is unknown. */
export function isAdmin() {
  const user = knownUser();
  return !!user && user.id === user.household?.admin?.id;
}
