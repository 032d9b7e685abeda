import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import { knownUser } from '../../core/user/currentUser';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import type { TransferProps } from './transferOf';

const USABLE = ['Verified', 'Checking', 'Unknown'];

/**
 * Finds the user's own account at the store. The accounts of other household members must not be
 * used.
 */
async function findOwnConnection(storeId: string) {
  const { usersStoreConnections } = await readNow(STORE_CONNECTIONS_QUERY);
  const userId = knownUser()?.id;
  return usersStoreConnections?.edges
    .map(({ node }) => node)
    .find(({ store, user }) => store.id === storeId && user?.id === userId);
}

export async function isSignedInAt(storeId: string) {
  const connection = await findOwnConnection(storeId);
  return USABLE.includes(connection?.credentialsStatusForCurrentDevice ?? '');
}

/**
 * Replaces the transfer screen by the store's sign-in. Afterwards the transfer opens again, above
 * the cart. What the cart contains may have changed by then, so the transfer reads it anew.
 */
export async function signInForTransfer({ navigation, route, cart }: TransferProps) {
  const connection = await findOwnConnection(cart.store.id).catch(logError);
  if (!isScreenOpen(route)) return;
  const onStoreConnected = () => {
    NavigationService.navigate('CartContainer', {
      cartId: cart.id,
      storeImageLink: cart.store.imageLink ?? undefined,
      hideTabNav: true,
    });
    NavigationService.navigate(route.name, {
      cartId: cart.id,
      proceedOnStoreConnectError: true,
    });
  };
  navigation.replace('ConnectStoreContainer', {
    store: connection?.store ?? cart.store,
    storeConnectionId: connection?.id,
    // Nobody is asked for the branch again whose prices the cart shows.
    storeLocation: connection?.storeLocation ?? cart.storeLocation ?? undefined,
    cartTransfer: true,
    onStoreConnected,
    hideTabNav: true,
  });
}
