import type { ScreenProps } from '../core/navigation/routeParams';

type Login = ScreenProps<'ConnectStoreContainer' | 'StoreLoginWebViewContainer'>;

/**
 * After a sign-in, lets the user choose a branch if there is none yet, or else waits for the
 * orders.
 */
export function goOnConnecting(
  { navigation, route }: Login,
  made: { storeConnectionId: string; orderIdsFromWebView?: string[] },
) {
  const { updatingCredentials: _, ...login } = route.params;
  const next =
    login.storeLocation || login.store.locationsAvailable === false
      ? 'ConnectingStoreContainer'
      : 'StoreLocationListContainer';
  navigation.replace(next, { ...login, ...made, hideTabNav: true });
}
