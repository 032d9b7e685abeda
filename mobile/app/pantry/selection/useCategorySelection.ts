import { useEffect, useRef, useState } from 'react';
import { showFailure } from '../../core/toast/failures';
import { isInStock } from '../../products/purchaseRecord';
import type { CategoryPurchases, useCategoryPurchases } from '../catalog/usePantryCategories';
import type { SelectableProductsList } from '../components/SelectableProductsList';
import { PANTRY_EDIT_CATEGORY_BUTTONS } from './productOptionsButtons';
import type { Selection } from './selection';
import { useSelectionCard } from './useSelectionCard';
import { useUnselectGone } from './useUnselectGone';

type Edge = CategoryPurchases['edges'][number];

type Category = {
  categoryId: string;
  categoryName: string;
  sortType: string | null;
  purchases: Pick<ReturnType<typeof useCategoryPurchases>, 'data' | 'readRest'>;
  isSelecting: boolean;
  changeSelecting: (isSelecting: boolean) => void;
};

/**
 * Lets the user select purchases of a category, and opens the card with the actions for them. The
 * first press on the header's button starts the selection, the next one selects all, and another
 * one selects none.
 */
export function useCategorySelection({ isSelecting, changeSelecting, ...category }: Category) {
  const { data: purchases, readRest } = category.purchases;
  const isComplete = !purchases?.pageInfo.hasNextPage;
  const list = useRef<SelectableProductsList<Edge>>(null);
  const card = useSelectionCard();
  useUnselectGone(purchases?.edges, isInStock, gone => list.current?.unselect(gone));
  // After sorting again, a selected purchase may be on a page that hasn't been read yet.
  const seen = useRef(new Map<string, Edge['node']>());
  const [isAllSelected, setAllSelected] = useState(false);
  const [isSelectingAll, setSelectingAll] = useState(false);

  // "All" includes purchases on pages that haven't been read yet, so these are read first.
  useEffect(() => {
    if (!isSelectingAll || !isComplete) return;
    list.current?.selectAll();
    setSelectingAll(false);
  }, [isSelectingAll, isComplete]);

  const selectAll = async () => {
    setSelectingAll(true);
    try {
      await readRest();
    } catch (error) {
      showFailure(error);
      setSelectingAll(false);
    }
  };

  const onSelect = () => {
    if (!isSelecting) {
      setAllSelected(false);
      changeSelecting(true);
    } else if (isAllSelected) list.current?.unselectAll();
    else selectAll();
  };

  const onToggle = ({ selectedProductIds, selectedPurchaseIds, ...selection }: Selection) => {
    const allSelected = selection.allSelected && isComplete;
    setAllSelected(allSelected);
    if (selectedPurchaseIds.length === 0) {
      card.close();
      return;
    }
    for (const { node } of purchases?.edges ?? []) seen.current.set(node.id, node);
    card.open({
      allSelected,
      selectedProducts: selectedPurchaseIds.flatMap(id => seen.current.get(id) ?? []),
      ids: selectedProductIds,
      purchaseIds: selectedPurchaseIds,
      purchaseCategoryName: category.categoryName,
      purchaseCategoryId: category.categoryId,
      sortType: category.sortType,
      customSideEffect: () => changeSelecting(false),
      buttonsSet: PANTRY_EDIT_CATEGORY_BUTTONS,
    });
  };

  const selectText = isAllSelected ? 'UNSELECT ALL' : 'SELECT ALL';
  return { list, onToggle, onSelect, selectText: isSelecting ? selectText : 'MULTI-SELECT' };
}
