import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import type { ScreenProps } from '../core/navigation/routeParams';
import { SAVE_STORE_LOCATION_MUTATION } from './catalog/storesCatalog';

type Login = ScreenProps<'ConnectStoreContainer' | 'StoreLoginWebViewContainer'>;

/**
 * After a sign-in, lets the user choose a branch if there is none yet, or else waits for the
 * orders. Whoever sends a cart to the store has chosen the branch with it.
 */
export function goOnConnecting(
  { navigation, route }: Login,
  made: { storeConnectionId: string; orderIdsFromWebView?: string[] },
) {
  const { updatingCredentials: _, ...login } = route.params;
  const { cartTransfer, storeLocation } = login;
  if (cartTransfer && storeLocation) {
    const { storeConnectionId } = made;
    const branch = { storeConnectionId, storeLocationId: storeLocation.id };
    request(SAVE_STORE_LOCATION_MUTATION, branch).catch(logError);
  }
  const next =
    storeLocation || login.store.locationsAvailable === false
      ? 'ConnectingStoreContainer'
      : 'StoreLocationListContainer';
  navigation.replace(next, { ...login, ...made, hideTabNav: true });
}
