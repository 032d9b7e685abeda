import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { send } from '../../core/data/send';
import { useSheet } from '../../core/sheets';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { connectionTo, isOwnStoreConnecton } from '../../retailers/connectionStatus';
import { STORE_REQUESTS_MUTATION } from '../../stores/catalog/storesCatalog';
import { SearchStore } from '../../stores/components/SearchStore';
import { ConnectToStoreModal } from './ConnectToStoreModal';
import { ImportingPurchasesModal } from './ImportingPurchasesModal';
import { ImportPurchasesModal } from './ImportPurchasesModal';

const NEEDS_RENEWAL = ['Invalid', 'Exception'];
const REFUSED = 'Could not connect the store. Please, try again later.';

/** Lets the user search for the store where they have shopped, if it isn't nearby. */
export function ShoppingListSearchStoreModal({ onBack }: { onBack: () => void }) {
  const { openSheet } = useSheet();
  const { usersStoreConnections } = useStoreConnections();

  const nextSheet = (store: StoreNode) => {
    const known = connectionTo(usersStoreConnections?.edges ?? [], store.id);
    const status = known?.node.credentialsStatus ?? '';
    if (known && status === 'Verified') {
      return <ImportingPurchasesModal store={store} storeConnection={known} />;
    }
    // In place of a housemate's sign-in, which only they can renew, the user can connect their own.
    const connection = known && isOwnStoreConnecton(known.node.id) ? known : undefined;
    if (connection ? NEEDS_RENEWAL.includes(status) : store.canScrape) {
      return <ConnectToStoreModal store={store} storeConnection={connection} />;
    }
    return <ImportPurchasesModal store={store} />;
  };

  const onSelectStore = useOneAtATime(async (store: StoreNode) => {
    const isRequested = await send(STORE_REQUESTS_MUTATION, { stores: [store.id] }, REFUSED);
    if (isRequested) openSheet(nextSheet(store));
  });

  return <SearchStore canRequest canScrape={null} onBack={onBack} onSelectStore={onSelectStore} />;
}
ShoppingListSearchStoreModal.displayName = 'ShoppingListSearchStoreModal';
