import { useState } from 'react';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useSheet } from '../../core/sheets';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { importedText, importFromList } from '../../shoppingList/trip';
import { TripEndSheet } from './TripEndSheet';

/**
 * Shown after a trip to a store that can't be connected. The ticked items are added to the pantry.
 */
export function ImportPurchasesModal({ store }: { store: StoreNode }) {
  const { closeSheet } = useSheet();
  const [count, setCount] = useState<number>();

  useOnMount(async () => {
    const imported = await importFromList(store.id);
    if (imported === undefined) closeSheet();
    setCount(imported);
  });

  return (
    <TripEndSheet
      store={store}
      text={`Items were added directly from the shopping list since Larderix cannot connect to ${store.name}`}
      title={count === undefined ? undefined : importedText(count)}
    />
  );
}
ImportPurchasesModal.displayName = 'ImportPurchasesModal';
