import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import type {
  ShoppingListItemEdge,
  ShoppingListNode,
} from '../shoppingList/catalog/shoppingListCatalog';
import { toggleItems } from '../shoppingList/listActions';
import { getShoppingState } from '../shoppingList/shoppingState';
import { usePinnedButton } from './components/usePinnedButton';
import { listToShow } from './listToShow';
import { useSteadyRows } from './useSteadyRows';

/**
 * The items on screen and the button that ends the trip, which stay in place while
 * somebody ticks items.
 */
export function useShownItems(list: ShoppingListNode) {
  const { hideChecked } = useSelector(getShoppingState);
  const { held, hold, rests } = useSteadyRows();
  // biome-ignore lint/correctness/useExhaustiveDependencies: held items may disappear when `rests` changes
  const { sortedItems, checkedCount } = useMemo(
    () => listToShow(list, hideChecked, held.current?.itemIds),
    [list, hideChecked, rests],
  );
  const { isPinned, inlineButton, updatePin } = usePinnedButton();
  const hasPinnedButton = checkedCount > 0 && isPinned && (held.current?.hasButton ?? true);
  const toggle = useLatestCallback((items: ShoppingListItemEdge[]) => {
    const itemIds = new Set(sortedItems.map(({ node }) => node.id));
    hold({ itemIds, hasButton: hasPinnedButton });
    return toggleItems(items, { showAfterPaint: true });
  });
  return { sortedItems, checkedCount, toggle, hasPinnedButton, inlineButton, updatePin };
}
