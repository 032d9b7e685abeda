import { useDispatch, useSelector } from 'react-redux';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { pluralize } from '../../core/utils/units';
import { alert } from '../../platform/controls/alert';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { removeItems } from '../../shoppingList/listActions';
import {
  getShoppingState,
  hideCheckedSlItems,
  selectRecipe,
} from '../../shoppingList/shoppingState';
import type { ListActions } from './ShoppingListHeader';

type Props = ListActions & { completeSelectedItems: () => void };

type Deletion = { question: string; items: readonly ShoppingListItemEdge[]; event: () => void };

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

  const deleteItems = ({ items, event }: Deletion) => {
    removeItems(items.map(({ node }) => node.id));
    event();
    close();
    dispatch(selectRecipe({ recipe: null }));
  };

  const askToDelete = (deletion: Deletion) =>
    alert(deletion.question, '', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => deleteItems(deletion) },
    ]);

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
          func: () =>
            askToDelete({
              question: `Delete ${pluralize(ticked.length, 'item')}?`,
              items: ticked,
              event: () =>
                track('DELETED_SELECTED_ITEMS_FROM_SL_OPTIONS_MODAL', {
                  item_count: ticked.length,
                }),
            }),
        },
        {
          title: 'Delete All Items',
          warn: true,
          func: () =>
            askToDelete({
              question: 'Delete All Items?',
              items,
              event: () => track('DELETED_ALL_ITEMS_FROM_SL_OPTIONS_MODAL'),
            }),
        },
      ]}
    />
  );
}
ShoppingListOptionsModal.displayName = 'ShoppingListOptionsModal';
