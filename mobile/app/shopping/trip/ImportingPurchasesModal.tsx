import { importedRetailerOf } from 'backend/stores/retailerList';
import { useDispatch } from 'react-redux';
import { useOnMount } from '../../components/hooks/useOnMount';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { isOwnStoreConnecton } from '../../retailers/connectionStatus';
import { sendStoreWebviewInvoicesToServer } from '../../retailers/storeConnectionActions';
import { completeTrip } from '../../shoppingList/trip';
import { TripEndSheet } from './TripEndSheet';

type Props = { store: StoreNode; storeConnection: StoreConnectionEdge };

/** Whoever has paid with an account of their own sees that the purchases come from another one. */
const accountOf = ({ node: { id, user } }: StoreConnectionEdge) =>
  isOwnStoreConnecton(id) || !user?.firstName
    ? 'your store connection'
    : `${user.firstName}’s account`;

/** Shown after a trip to a connected store, whose purchases are imported automatically. */
export function ImportingPurchasesModal({ store, storeConnection }: Props) {
  const dispatch = useDispatch();

  useOnMount(() => {
    if (store.nativeWebviewConnectEnabled && importedRetailerOf(store.name)) {
      const storeConnectionId = storeConnection.node.id;
      dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId }));
    }
    completeTrip(store.id);
  });

  return (
    <TripEndSheet
      store={store}
      text={`Your purchases will be imported from ${accountOf(storeConnection)} in the next 24 hours`}
      title={`Importing from ${store.name}`}
    />
  );
}
ImportingPurchasesModal.displayName = 'ImportingPurchasesModal';
