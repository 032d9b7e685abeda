import { importedRetailerOf } from 'backend/stores/retailerList';
import { useDispatch } from 'react-redux';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useSheet } from '../../core/sheets';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { isOwnStoreConnecton } from '../../retailers/connectionStatus';
import { sendStoreWebviewInvoicesToServer } from '../../retailers/storeConnectionActions';
import { completeTrip } from '../../shoppingList/trip';
import { ConnectToStoreModal } from './ConnectToStoreModal';
import { TripEndSheet } from './TripEndSheet';

type Props = { store: StoreNode; storeConnection: StoreConnectionEdge };

/** Shown after a trip to a connected store, whose purchases are imported automatically. */
export function ImportingPurchasesModal({ store, storeConnection }: Props) {
  const dispatch = useDispatch();
  const { openSheet } = useSheet();
  const { id, user } = storeConnection.node;
  const housemate = isOwnStoreConnecton(id) ? undefined : user?.firstName;

  const importPurchases = () => {
    if (store.nativeWebviewConnectEnabled && importedRetailerOf(store.name)) {
      dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId: id }));
    }
    completeTrip(store.id);
  };
  useOnMount(() => {
    if (!housemate) importPurchases();
  });

  return (
    <TripEndSheet
      store={store}
      text={`Your purchases will be imported from ${housemate ? `${housemate}’s account` : 'your store connection'} in the next 24 hours`}
      title={`Importing from ${store.name}`}
      // What was paid with another account never arrives there, and would also be gone from the
      // list.
      {...(housemate && {
        onAgree: importPurchases,
        otherButton: 'I used another account',
        onOtherPress: () => openSheet(<ConnectToStoreModal store={store} />),
      })}
    />
  );
}
ImportingPurchasesModal.displayName = 'ImportingPurchasesModal';
