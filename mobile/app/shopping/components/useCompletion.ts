import { useState } from 'react';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { pluralize } from '../../core/utils/units';
import type { ShoppingListNode } from '../catalog/shoppingListCatalog';
import { useCreatePurchasesFromShoppingList } from '../catalog/withShoppingListChanges';

/** Moves what is ticked from the list into the pantry. */
export function useCompletion(list?: ShoppingListNode | null) {
  // The ticked items leave the screen at once; the next news of the list tell the truth.
  const [leftList, setLeftList] = useState<ShoppingListNode | null>();
  const createPurchases = useCreatePurchasesFromShoppingList();

  const complete = async () => {
    const ticked = (list?.shoppinglistitemSet.edges ?? []).filter(
      ({ node }) => node.onTheList && node.completed,
    );
    setLeftList(list);
    try {
      const slItemIds = ticked.map(({ node }) => node.id);
      const { data } = await createPurchases({ slItemIds, skipTrip: true });
      const { success, message } = data?.createPurchasesFromShoppingList ?? {};
      const added = `${pluralize(ticked.length, 'item')} added to your Pantry`;
      ToastService.showToastInModal(success ? added : (message ?? 'Please, try again later.'));
      if (!success) setLeftList(undefined);
    } catch (error) {
      setLeftList(undefined);
      showFailure(error);
    }
  };
  return { complete, isHidingChecked: !!list && leftList === list };
}
