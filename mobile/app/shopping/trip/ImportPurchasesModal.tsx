import { useEffect, useEffectEvent, useState } from 'react';
import { useDispatch } from 'react-redux';
import { closeModal } from '../../core/actions/modalActions';
import { showFailure } from '../../core/toast/failures';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { importFromList, tellImported } from '../../shoppingList/trip';
import { TripEndSheet } from './TripEndSheet';

/**
 * Shown after a trip to a store that can't be connected. The ticked items are added to the pantry.
 */
export function ImportPurchasesModal({ store }: { store: StoreNode }) {
  const dispatch = useDispatch();
  const [count, setCount] = useState<number>();

  const importItems = useEffectEvent(async () => {
    try {
      setCount(await importFromList(store.id));
    } catch (error) {
      dispatch(closeModal());
      showFailure(error);
    }
  });
  useEffect(() => {
    importItems();
  }, []);

  return (
    <TripEndSheet
      store={store}
      text={`Items were added directly from the shopping list since Larderix cannot connect to ${store.name}`}
      title={count === undefined ? undefined : tellImported(count)}
    />
  );
}
ImportPurchasesModal.displayName = 'ImportPurchasesModal';
