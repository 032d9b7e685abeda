import { client } from '../graphql/client';
import { refetch } from '../graphql/refetchQuerySilent';
import { logError } from '../logging/log';
import { USER_QUERY } from './userCatalog';

/** The signed-in user, as far as is known; the cache holds the only copy. */
export const knownUser = () => client.readQuery({ query: USER_QUERY })?.me;

/** Signed in, but without an address and a password yet. */
export const isGuest = () => knownUser()?.isRegistered === false;

/** Asks the back end; whoever shows the user sees the answer. */
export const fetchUser = () => client.query({ query: USER_QUERY, fetchPolicy: 'network-only' });

export async function refetchUserQuerySilent() {
  try {
    return await refetch(USER_QUERY);
  } catch (error) {
    logError(error);
    return undefined;
  }
}

/** Whether the signed-in user is the admin of the household; not while nobody is known. */
export function isAdmin() {
  const user = knownUser();
  return !!user && user.id === user.household?.admin?.id;
}
