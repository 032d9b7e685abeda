import { useRef, useState } from 'react';
import { track } from '../core/analytics/track';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { closeScreen } from '../core/navigation/closeScreen';
import type { ScreenProps } from '../core/navigation/routeParams';
import { completeOnboardingMutation } from '../core/onboarding/onboardingProgress';
import { appStore } from '../core/store/appStore';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { alert } from '../platform/controls/alert';
import { CREATE_STORE_CONNECTION_MUTATION } from '../retailers/catalog/storeConnectionsCatalog';
import { useStoreConnections } from '../retailers/catalog/useStoreConnections';
import { updateCredentialsStatus } from '../retailers/connectionUpdates';
import type { InvoiceIdsPage } from '../retailers/providers/exchange';
import { getProviderForStore } from '../retailers/providers/getProviderForStore';
import type { StoreProvider } from '../retailers/providers/StoreProvider';
import { forgetRetailerSession } from '../retailers/retailerSessions';
import {
  type StoreRecord,
  sendStoreWebviewInvoicesToServer,
} from '../retailers/storeConnectionActions';
import { setUpdatingStoreConnectionStatus } from '../retailers/storeConnectionsState';
import { goOnConnecting } from './goOnConnecting';

type Screen = ScreenProps<'StoreLoginWebViewContainer'>;

const complete = (step: 'STORES_REQUESTED' | 'STORE_CONNECTION') =>
  completeOnboardingMutation(step).catch(logError);

async function connect({ id, name }: StoreRecord) {
  const answer = await request(CREATE_STORE_CONNECTION_MUTATION, {
    storeId: id,
    credentialsStatus: 'Verified',
    nativeWebviewConnected: true,
  });
  const connection = answer?.storeConnection;
  if (!connection) throw new Error('No store connection from createStoreConnectionMutation');
  track('STORE_CONNECTED', { store_name: name });
  complete('STORES_REQUESTED');
  // An import that is under way still uses the former sign-in, so the next one doesn't wait for it.
  const storeConnectionId = connection.id;
  appStore.dispatch(setUpdatingStoreConnectionStatus({ storeConnectionId, loading: false }));
  return storeConnectionId;
}

const importLater = (store: StoreRecord, storeConnectionId: string) =>
  appStore.dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId }));

/** Leaves the retailer's page after the sign-in. Without `orderIds`, the orders are read later. */
function goOn(
  { navigation, route }: Screen,
  storeConnectionId: string,
  orderIds: string[] | undefined,
) {
  const { store, storeConnectionId: knownId, updatingCredentials } = route.params;
  complete('STORE_CONNECTION');
  // The known connection may have been deleted in the meantime. Then this one is new.
  if (updatingCredentials && storeConnectionId === knownId) {
    closeScreen(route);
    importLater(store, storeConnectionId);
    ToastService.showToast(`${store.name} credentials updated`);
    return;
  }
  goOnConnecting({ navigation, route }, { storeConnectionId, orderIdsFromWebView: orderIds });
  if (!orderIds) {
    // The store is connected all the same, and carts can be sent there.
    ToastService.showToast(`Could not read your ${store.name} orders yet. We’ll keep trying.`);
    importLater(store, storeConnectionId);
  }
}

/**
 * Recognises that the user has signed in on the retailer's page, creates the connection and
 * continues with the first orders. If an existing sign-in is renewed (`updatingCredentials`), it
 * waits for "Done".
 */
export function useWebViewLogin(screen: Screen) {
  const { store, storeConnectionId: knownId, updatingCredentials: isUpdate } = screen.route.params;
  const [waitingFor, setWaitingFor] = useState<'page' | 'connection'>();
  const [visit, setVisit] = useState(1);
  const [hasFailed, setHasFailed] = useState(false);
  const underWay = useRef<Promise<boolean | undefined>>(undefined);
  const wasPrompted = useRef(false);
  const { usersStoreConnections } = useStoreConnections();
  const known = usersStoreConnections?.edges.find(({ node }) => node.id === knownId);

  const provider = () => getProviderForStore({ store }) as StoreProvider;

  /**
   * Some retailers only show in the page's address whether the user is signed in, so the user is
   * asked to press "Done" afterwards.
   */
  function promptToPressDone() {
    if (isUpdate || wasPrompted.current) return;
    wasPrompted.current = true;
    if (!provider().hasNavigationStateChangeLoginTrigger()) return;
    alert('', `Log into your ${store.name} account then tap the "Done" button at the bottom`);
  }

  /** The retailer may have ended a session of which the device still has the cookies. */
  const isRefused = async (page?: InvoiceIdsPage) =>
    (page && provider().isSignedOut(page)) || !(await provider().isUserLoggedInCookies());

  /** Opens the sign-in page again, without the session that the retailer has ended. */
  async function signInAgain(storeConnectionId: string) {
    ToastService.showToast(`${store.name} has signed you out. Please, sign in again.`);
    updateCredentialsStatus(storeConnectionId, 'Invalid').catch(logError);
    await forgetRetailerSession(store);
    setVisit(visit + 1);
  }

  /** Resolves to false if nobody has signed in, and to nothing if that must be done again. */
  async function importFirstPage() {
    const [isSignedIn] = await Promise.all([
      provider().isUserLoggedInCookies(),
      provider().refreshCookies(),
    ]);
    if (!isSignedIn) return false;
    setWaitingFor('connection');
    const storeConnectionId = await connect(store);
    const page = await provider().pullStoreInvoiceIds({ storeConnectionId });
    const orderIds = page && !page.error ? page.orderIds : undefined;
    // Whoever has just signed in again doesn't have to do it once more.
    if (!orderIds && visit === 1 && (await isRefused(page))) {
      return signInAgain(storeConnectionId);
    }
    goOn(screen, storeConnectionId, orderIds);
    return true;
  }

  async function check() {
    let isSignedIn: boolean | undefined;
    try {
      isSignedIn = (await importFirstPage()) ?? undefined;
      if (isSignedIn) return true;
      if (isSignedIn === false) promptToPressDone();
    } catch (error) {
      setHasFailed(true);
      showFailure(error);
    }
    setWaitingFor(wait => (wait === 'page' ? wait : undefined));
    underWay.current = undefined;
    return isSignedIn;
  }

  /**
   * Called at each sign that the user may have signed in. Only one check runs at a time, and none
   * after a successful one. Resolves to false if the user hasn't signed in.
   */
  function checkLogin() {
    underWay.current ??= check();
    return underWay.current;
  }

  return {
    provider,
    knownConnection: known?.node,
    waitingFor,
    waitForPage: () => setWaitingFor(wait => wait ?? 'page'),
    /** Rises when the retailer's page has to be loaded again. */
    visit,
    /** The connection was lost, for example, so the user needs a way to try again. */
    hasFailed,
    checkLogin,
  };
}
