import { importedRetailerOf } from 'backend/stores/retailerList';
import { useRef, useState } from 'react';
import { useOnMount } from '../components/hooks/useOnMount';
import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { listenToGeneralChannel } from '../core/websocket/listenToGeneralChannel';
import { PURCHASES_FOR_LAST_STORE_CONNECTION_INVOICE } from '../products/catalog/productPurchasesCatalog';
import { knownConnection } from '../retailers/connectionStatus';
import {
  type StoreRecord,
  sendStoreWebviewInvoicesToServer,
} from '../retailers/storeConnectionActions';
import { getStoreConnectionsState } from '../retailers/storeConnectionsState';

const MOST_AWAITED_ORDERS = 3;
const LONGEST_WAIT_MS = 60_000;

type Connection = {
  store: StoreRecord & { nativeWebviewConnectEnabled?: boolean | null };
  storeConnectionId: string;
  /**
   * The first list of orders after the sign-in on the retailer's page. Without it, somebody else
   * has begun the import.
   */
  orderIdsFromWebView?: readonly string[];
};

type Review = {
  purchaseIdsToReview: readonly string[] | null;
  waitingForOrdersToReview: boolean;
};

const isImporting = (storeConnectionId: string) =>
  !!getStoreConnectionsState(appStore.getState()).updatingStoreConnectionsStatus[storeConnectionId];

/** Whether purchases come into the pantry by themselves, because the household has chosen that. */
const isAutomatic = (storeConnectionId: string) =>
  ['ALL', 'FOOD'].includes(knownConnection(storeConnectionId)?.downloadPreference ?? '');

/** Removes orders that arrived earlier, when the store was connected before. */
function withoutProcessed(storeConnectionId: string, orderIds: readonly string[]) {
  const { orderIdsForStoreConnection } = getStoreConnectionsState(appStore.getState());
  const { processedOrderIds = {} } = orderIdsForStoreConnection[storeConnectionId] ?? {};
  return orderIds.filter(id => !(id in processedOrderIds));
}

/** Calls `onEnd` when an import has begun and ended. The returned function stops following it. */
function followImport(storeConnectionId: string, onEnd: () => void) {
  let hasBegun = false;
  return appStore.subscribe(() => {
    if (isImporting(storeConnectionId)) hasBegun = true;
    else if (hasBegun) onEnd();
  });
}

async function readLastInvoice(storeConnectionId: string) {
  try {
    const answer = await readNow(PURCHASES_FOR_LAST_STORE_CONNECTION_INVOICE, {
      storeConnectionId,
    });
    const edges = answer.purchasesForLastStoreConnectionInvoice?.edges ?? [];
    return edges.length > 0 ? edges.map(({ node }) => node.id) : undefined;
  } catch (error) {
    logError(error);
    return undefined;
  }
}

/** Waits for the first orders of a new connection, so that the user can review what was bought. */
export function useOrdersToReview({ store, storeConnectionId, orderIdsFromWebView }: Connection) {
  const [review, setReview] = useState<Review>({
    purchaseIdsToReview: null,
    waitingForOrdersToReview: false,
  });
  const processedPurchaseIds = useRef<string[]>([]);

  const getRecentInvoicePurchaseIds = async () =>
    processedPurchaseIds.current.length > 0
      ? processedPurchaseIds.current
      : readLastInvoice(storeConnectionId);

  const showOrders = async () => {
    const recentIds = await getRecentInvoicePurchaseIds();
    // Orders may have been processed while the last invoice was asked for.
    const processedIds = processedPurchaseIds.current;
    const ids = processedIds.length > 0 ? processedIds : recentIds;
    setReview(({ purchaseIdsToReview }) => ({
      purchaseIdsToReview: ids ? [...new Set(ids)] : purchaseIdsToReview,
      waitingForOrdersToReview: false,
    }));
  };

  /** Returns a function that stops waiting. */
  const awaitOrders = (orderIds: readonly string[]) => {
    const awaited = new Set(orderIds);
    setReview(known => ({ ...known, waitingForOrdersToReview: true }));
    const finish = () => {
      clearTimeout(timer);
      stopFollowing();
      showOrders();
    };
    const timer = setTimeout(finish, LONGEST_WAIT_MS);
    // Orders that couldn't be read are tried again later, so nobody waits for them here.
    const stopFollowing = followImport(storeConnectionId, finish);
    const stopListening = listenToGeneralChannel(message => {
      if (message.payload_type !== 'store_orders_processed') return;
      for (const id of message.processed_order_ids) awaited.delete(id);
      if (!isAutomatic(message.store_connection_id)) {
        processedPurchaseIds.current.push(...message.purchase_ids);
      }
      if (awaited.size === 0) finish();
    });
    return () => {
      clearTimeout(timer);
      stopFollowing();
      stopListening();
    };
  };

  useOnMount(() => {
    const { nativeWebviewConnectEnabled, name } = store;
    if (!nativeWebviewConnectEnabled && importedRetailerOf(name)) return undefined;
    const seenIds = orderIdsFromWebView;
    if (!seenIds) {
      showOrders();
      return undefined;
    }
    const newIds = withoutProcessed(storeConnectionId, seenIds.slice(0, MOST_AWAITED_ORDERS));
    // Some retailers have a second list, so orders may follow although the first list is empty.
    const stopWaiting = newIds.length > 0 || seenIds.length === 0 ? awaitOrders(newIds) : undefined;
    if (!stopWaiting) showOrders();
    appStore.dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId }));
    return stopWaiting;
  });

  return { ...review, getRecentInvoicePurchaseIds };
}
