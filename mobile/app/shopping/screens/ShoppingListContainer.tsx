/*
 * Draws the shopping screen: a header that is there from the start, and below it the list once it
 * is known. The inner component takes rows, tick count and toggle from one hook and spreads them
 * over the scrolling list, the complete button below the rows and the pinned one. Both of these
 * buttons and the options sheet end in the same `complete`, and both ways to add food end in the
 * same `add`. Costly parts come later: the carts card waits until the list is drawn, and what
 * stands below the rows waits until the end is reached or the list is empty.
 */
import {
  type ComponentProps,
  startTransition,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { FabOverList, type FabOverListRef } from '../../components/buttons/FabOverList';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { setShopListRef, setShopListYOffset } from '../../components/lists/ListScrollRegistry';
import { lazySheet } from '../../components/sheets/lazySheet';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { useUser } from '../../core/user/useUser';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { ShoppingListNode } from '../../shoppingList/catalog/shoppingListCatalog';
import { refreshShoppingList, useListAndCount } from '../../shoppingList/catalog/useShoppingList';
import { learnFoodAndUnits } from '../../shoppingList/foodOnList';
import { setCheckedOutSlItemIds } from '../../shoppingList/shoppingState';
import { AddToShoppingListOptionsModal } from '../components/AddToShoppingListOptionsModal';
import { BelowItems } from '../components/BelowItems';
import { PinnedCompleteButton } from '../components/DoneShopping';
import { CartsPlaceholder, OrderGroceriesCard } from '../components/OrderGroceriesCard';
import { ShopHeader, scanToList } from '../components/ShopHeader';
import type { ListActions } from '../components/ShoppingListHeader';
import { ShoppingListItemsList } from '../components/ShoppingListItemsList';
import { ShoppingListOptionsModal } from '../components/ShoppingListOptionsModal';
import { useIsListDrawn } from '../useIsListDrawn';
import { useSelectedRecipe } from '../useSelectedRecipe';
import { useShownItems } from '../useShownItems';

const ShoppingListStoreListModal = lazySheet(
  'ShoppingListStoreListModal',
  () => import('../trip/ShoppingListStoreListModal'),
);

/**
 * A fixed time after mounting, not a signal that drawing has ended.
 */
const EVERYTHING_IS_DRAWN_MS = 3000;

function Carts({ slItems }: Pick<ComponentProps<typeof OrderGroceriesCard>, 'slItems'>) {
  // Deferred, so that a pressed row reacts first.
  const countedItems = useDeferredValue(slItems);
  const defaultStoreId = useUser()?.household?.preferredStore?.id;
  const isListDrawn = useIsListDrawn();
  // The hooks above must stay before this return, because React needs the same hooks in each
  // render.
  if (!isListDrawn) return <CartsPlaceholder />;
  // The key mounts a new card when the preferred store changes, so state that the card kept for
  // the previous store is dropped. The same happens when the user becomes known and the id turns
  // from undefined into a value.
  return (
    <OrderGroceriesCard
      defaultStoreId={defaultStoreId}
      key={defaultStoreId}
      slItems={countedItems}
    />
  );
}

type Props = {
  list: ShoppingListNode;
  remainingCount: number;
  navigation: ScreenProps<'ShoppingListContainer'>['navigation'];
};

function List({ list, remainingCount, navigation }: Props) {
  const dispatch = useDispatch();
  const { sortedItems, checkedCount, toggle, hasPinnedButton, inlineButton, updatePin } =
    useShownItems(list);
  // Goes from false to true and not back while this component is mounted, so what stands below the
  // rows isn't taken away again. Scrolling sets it in a transition, which lets React put more
  // urgent updates, such as a tick, first.
  const [hasReachedEnd, setReachedEnd] = useState(false);
  const recipes = list.shoppinglistrecipeSet.edges;
  // A selected recipe hides what stands below the rows, and it keeps the floating add button even
  // when there are no rows.
  const selectedRecipe = useSelectedRecipe(recipes);
  const addButton = useRef<FabOverListRef>(null);
  // Setting state during rendering makes React repeat the render at once, and the check of
  // `hasReachedEnd` stops that after one extra pass. With no items, the first pass sets the flag
  // and the second skips the line. When the first row arrives, the flag is already true and stays
  // so.
  const hasRows = sortedItems.length > 0;
  // What stands below an empty list stays when it gets its first row: somebody is
  // choosing food there.
  if (!hasRows && !hasReachedEnd) setReachedEnd(true);

  // Dispatching comes first, so that the sheet doesn't open on the ids of an earlier cart.
  const complete = () => {
    // This trip is about the ticked items, and not about a cart that was transferred earlier.
    dispatch(setCheckedOutSlItemIds({}));
    openSheet(<ShoppingListStoreListModal />);
  };
  const write = () => navigation.navigate('SearchNewItemsContainer');
  const add = useLatestCallback(() =>
    openSheet(<AddToShoppingListOptionsModal onBarcode={scanToList} onWrite={write} />),
  );
  // The header passes its own actions when the options are opened. `completeSelectedItems` stands
  // after the spread, so it wins over an action of the same name.
  const openOptions = (actions: ListActions) =>
    openSheet(<ShoppingListOptionsModal {...actions} completeSelectedItems={complete} />);

  const slItems = list.shoppinglistitemSet.edges;
  // As long as the edges are the same array, React gets the same element and doesn't render the
  // carts again when this component renders for another reason, such as a change of the pinned
  // button.
  const above = useMemo(() => <Carts slItems={slItems} />, [slItems]);
  return (
    <>
      <ShoppingListItemsList
        above={above}
        below={
          <>
            {hasReachedEnd && !selectedRecipe && (
              <BelowItems
                buttonRef={inlineButton}
                count={checkedCount}
                hasRows={hasRows}
                onComplete={complete}
              />
            )}
            <View style={styles.end} />
          </>
        }
        navToAddNew={add}
        onEndReached={() => startTransition(() => setReachedEnd(true))}
        onOptions={openOptions}
        onScroll={event => {
          // One scroll event serves three receivers: the registry that keeps the offset, the
          // pinned button and the floating add button. A new handler for this list has to keep all
          // three going.
          setShopListYOffset(event);
          updatePin();
          // The ref is null while the floating button isn't drawn, that is, without rows and
          // without a selected recipe.
          addButton.current?.onScroll(event);
        }}
        onToggleItems={toggle}
        ref={setShopListRef}
        refreshControl={<RefreshControl onRefresh={refreshShoppingList} />}
        remainingSlItemsCount={remainingCount}
        shoppingListItems={sortedItems}
        shoppingListRecipes={recipes}
      />
      {hasPinnedButton && <PinnedCompleteButton count={checkedCount} onComplete={complete} />}
      {(hasRows || selectedRecipe) && (
        <FabOverList accessibilityLabel="Add to shopping list" onPress={add} ref={addButton} />
      )}
    </>
  );
}

/** The SHOP tab, which shows the household's shopping list. */
export default function ShoppingListContainer({
  navigation,
}: ScreenProps<'ShoppingListContainer'>) {
  const { shoppingListQuery, remainingSlItemsCount } = useListAndCount();
  const { data, error, refetch } = shoppingListQuery;
  // A list that is null is treated like one that hasn't arrived, so `List` gets a real list in
  // either case.
  const list = data?.shoppingList ?? undefined;
  useEffect(() => {
    // Also without a connection, new items stand in their category at once.
    const timer = setTimeout(learnFoodAndUnits, EVERYTHING_IS_DRAWN_MS);
    // Unmounting within the three seconds cancels the work, and the next mount starts counting
    // from zero.
    return () => clearTimeout(timer);
  }, []);

  return (
    <View style={styles.screen}>
      <ShopHeader />
      <WhenKnown query={{ data: list, error, refetch }}>
        {known => (
          <List list={known} navigation={navigation} remainingCount={remainingSlItemsCount} />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  end: { height: 100 },
});
