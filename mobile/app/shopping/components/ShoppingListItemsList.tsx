import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import { type ReactNode, type Ref, useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { track } from '../../core/analytics/track';
import type {
  ShoppingListItemEdge,
  ShoppingListRecipeEdge,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { getShoppingState, hideCheckedSlItems } from '../../shoppingList/shoppingState';
import { type ListRow, type ListSection, toRows, toSections } from '../listSections';
import { copySlItems, printSlItems } from '../shareShoppingList';
import { useSelectedRecipe } from '../useSelectedRecipe';
import { EmptyShoppingList } from './EmptyShoppingList';
import { ListRows } from './ListRows';
import { NotOnTheListItemsContainer } from './NotOnTheListItemsContainer';
import { ShoppingListActionsCard } from './ShoppingListActionsCard';
import { type ListActions, ShoppingListHeader } from './ShoppingListHeader';
import { ShoppingListRecipeList } from './ShoppingListRecipeList';
import { useEntryActions } from './useEntryActions';

type Scrolling = Pick<FlashListProps<ListRow>, 'onScroll' | 'onEndReached' | 'refreshControl'>;

type Props = Scrolling & {
  /** The caller has already filtered and sorted them. */
  shoppingListItems: readonly ShoppingListItemEdge[];
  shoppingListRecipes: readonly ShoppingListRecipeEdge[];
  remainingSlItemsCount: number;
  onToggleItems: (items: ShoppingListItemEdge[]) => unknown;
  /** Opens the menu of the list. */
  onOptions: (actions: ListActions) => void;
  navToAddNew: () => void;
  above: ReactNode;
  below: ReactNode;
  ref: Ref<FlashListRef<ListRow>>;
};

const useSharing = (list: ListSection[]): ListActions => ({
  onPrint: useLatestCallback(() => {
    track('PRINT_SHOPPING_LIST');
    printSlItems(list);
  }),
  onCopyToClipboard: useLatestCallback(() => {
    track('COPY_SHOPPING_LIST');
    copySlItems(list);
  }),
});

/** Shows shopping-list items by category, with one row for each ingredient. */
export function ShoppingListItemsList({
  shoppingListItems,
  shoppingListRecipes,
  remainingSlItemsCount,
  onToggleItems,
  onOptions,
  navToAddNew,
  above,
  below,
  ...scrolling
}: Props) {
  const dispatch = useDispatch();
  const { hideChecked } = useSelector(getShoppingState);
  const selectedRecipe = useSelectedRecipe(shoppingListRecipes);
  const sections = useMemo(() => toSections(shoppingListItems), [shoppingListItems]);
  const rows = useMemo(() => (selectedRecipe ? [] : toRows(sections)), [sections, selectedRecipe]);
  const sharing = useSharing(sections);
  const toggleHidden = useLatestCallback(() => dispatch(hideCheckedSlItems()));
  const openOptions = useLatestCallback(() => onOptions(sharing));
  const actions = useEntryActions();

  // Whoever leaves out a recipe's last ingredient can put it back.
  const isEmpty = shoppingListItems.length === 0 && !selectedRecipe;
  const header = isEmpty ? (
    <EmptyShoppingList hidesChecked={hideChecked} onAdd={navToAddNew} />
  ) : (
    <>
      <ShoppingListHeader
        count={remainingSlItemsCount}
        onOptions={selectedRecipe ? undefined : openOptions}
      />
      <ShoppingListRecipeList shoppingListRecipes={shoppingListRecipes} />
    </>
  );
  const footer = !isEmpty && (
    <>
      {!selectedRecipe && <NotOnTheListItemsContainer />}
      <ShoppingListActionsCard
        {...sharing}
        hideChecked={hideChecked}
        hideCheckedSlItems={toggleHidden}
      />
    </>
  );

  return (
    <ListRows
      {...scrolling}
      actions={actions}
      ListFooterComponent={
        <AfterFirstFrame>
          {footer}
          {below}
        </AfterFirstFrame>
      }
      ListHeaderComponent={
        <>
          {above}
          {header}
        </>
      }
      onToggle={onToggleItems}
      rows={rows}
      scrollEventThrottle={16}
    />
  );
}
