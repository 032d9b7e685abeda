import { useDispatch, useSelector } from 'react-redux';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { pluralize } from '../../core/utils/units';
import { alert } from '../../platform/controls/alert';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { isTickedNow, removeItems, removeTicked } from '../../shoppingList/listActions';
import {
  getShoppingState,
  hideCheckedSlItems,
  selectRecipe,
} from '../../shoppingList/shoppingState';
import type { ListActions } from './ShoppingListHeader';

type Props = ListActions & { completeSelectedItems: () => void };

const askToDelete = (question: string, onDelete: () => void) =>
  alert(question, '', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Delete', style: 'destructive', onPress: onDelete },
  ]);

/** The menu for the whole list. */
export function ShoppingListOptionsModal({
  completeSelectedItems,
  onPrint,
  onCopyToClipboard,
}: Props) {
  const dispatch = useDispatch();
  const { hideChecked } = useSelector(getShoppingState);
  // Others may tick and untick items while the menu is open.
  const list = useShoppingList('cache-only').data?.shoppingList;
  const items = list?.shoppinglistitemSet.edges ?? [];
  const ticked = items.filter(({ node }) => node.onTheList && node.completed);
  const { closeSheet: close } = useSheet();

  const deleteItems = (items: readonly ShoppingListItemEdge[], remove = removeItems) => {
    if (items.length > 0) remove(items.map(({ node }) => node.id));
    close();
    dispatch(selectRecipe({ recipe: null }));
  };
  const deleteTicked = () => {
    // While the user was asked, a housemate may have found out that some are still needed.
    const stillTicked = ticked.filter(isTickedNow);
    deleteItems(stillTicked, removeTicked);
    track('DELETED_SELECTED_ITEMS_FROM_SL_OPTIONS_MODAL', { item_count: stillTicked.length });
  };
  const deleteAll = () => {
    deleteItems(items);
    track('DELETED_ALL_ITEMS_FROM_SL_OPTIONS_MODAL');
  };

  const share = () => {
    track('SHARE_FROM_SL_OPTIONS_MODAL');
    close();
    NavigationService.navigate('InviteToHouseholdContainer');
  };

  const toggleHidden = () => {
    track(`${hideChecked ? 'SHOW' : 'HIDE'}_ALL_ITEMS_FROM_SL_OPTIONS_MODAL`);
    dispatch(hideCheckedSlItems());
    close();
  };

  const andClose = (act: () => void) => () => {
    act();
    close();
  };

  return (
    <OptionsModal
      name="ShoppingListOptionsModal"
      options={[
        { title: 'Copy to clipboard', func: andClose(onCopyToClipboard) },
        { title: 'Print shopping list', func: andClose(onPrint) },
        { title: 'Share shopping list', func: share },
        { title: `${hideChecked ? 'Show' : 'Hide'} checked items`, func: toggleHidden },
        !hideChecked &&
          ticked.length > 0 && {
            title: 'Add checked items to pantry',
            func: completeSelectedItems,
          },
        ticked.length > 0 && {
          title: 'Delete Checked Items',
          warn: true,
          func: () => askToDelete(`Delete ${pluralize(ticked.length, 'item')}?`, deleteTicked),
        },
        {
          title: 'Delete All Items',
          warn: true,
          func: () => askToDelete('Delete All Items?', deleteAll),
        },
      ]}
    />
  );
}
ShoppingListOptionsModal.displayName = 'ShoppingListOptionsModal';
