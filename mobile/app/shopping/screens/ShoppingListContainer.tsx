import { type ComponentProps, startTransition, useDeferredValue, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { FabOverList } from '../../components/buttons/FabOverList';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useScrollsDown } from '../../components/hooks/useScrollsDown';
import { setShopListRef, setShopListYOffset } from '../../components/lists/ListScrollRegistry';
import { lazySheet } from '../../components/sheets/lazySheet';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { useUser } from '../../core/user/useUser';
import { SpendSummaryContainer } from '../../invoices/spending/SpendSummaryContainer';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type {
  ShoppingListItemEdge,
  ShoppingListNode,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { refreshShoppingList, useListAndCount } from '../../shoppingList/catalog/useShoppingList';
import { toggleItems } from '../../shoppingList/listActions';
import {
  getShoppingState,
  hideCheckedSlItems,
  setCheckedOutSlItemIds,
} from '../../shoppingList/shoppingState';
import { AddToShoppingListOptionsModal } from '../components/AddToShoppingListOptionsModal';
import { DoneShopping, PinnedCompleteButton } from '../components/DoneShopping';
import { InviteMorePeopleCard } from '../components/InviteMorePeopleCard';
import { CartsPlaceholder, OrderGroceriesCard } from '../components/OrderGroceriesCard';
import { RecommendedIngredientsContainer } from '../components/RecommendedIngredientsContainer';
import { ShopHeader, scanToList } from '../components/ShopHeader';
import { ShoppingListAdContainer } from '../components/ShoppingListAdContainer';
import type { ListActions } from '../components/ShoppingListHeader';
import { ShoppingListItemsList } from '../components/ShoppingListItemsList';
import { ShoppingListOptionsModal } from '../components/ShoppingListOptionsModal';
import { usePinnedButton } from '../components/usePinnedButton';
import { listToShow } from '../listToShow';
import { useSelectedRecipe } from '../useSelectedRecipe';
import { useSteadyRows } from '../useSteadyRows';

const ShoppingListStoreListModal = lazySheet(
  'ShoppingListStoreListModal',
  () => import('../trip/ShoppingListStoreListModal'),
);

const LIST_IS_DRAWN_MS = 100;

// A constant element, which React doesn't render again when an item is ticked.
const SUGGESTIONS_AND_SPENDING = (
  <>
    <ShoppingListAdContainer bottomBorder />
    <RecommendedIngredientsContainer />
    <SpendSummaryContainer />
  </>
);

/** Carts take longer to load than the list, so they are requested after the list is on screen. */
function Carts({ slItems }: Pick<ComponentProps<typeof OrderGroceriesCard>, 'slItems'>) {
  const defaultStoreId = useUser()?.household?.preferredStore?.id;
  const isListDrawn = useHasPassed(LIST_IS_DRAWN_MS);
  if (!isListDrawn) return <CartsPlaceholder />;
  return (
    <OrderGroceriesCard defaultStoreId={defaultStoreId} key={defaultStoreId} slItems={slItems} />
  );
}

type Props = {
  list: ShoppingListNode;
  remainingCount: number;
  navigation: ScreenProps<'ShoppingListContainer'>['navigation'];
};

function List({ list, remainingCount, navigation }: Props) {
  const dispatch = useDispatch();
  const { hideChecked } = useSelector(getShoppingState);
  const [isEndNear, setEndNear] = useState(false);
  const recipes = list.shoppinglistrecipeSet.edges;
  const selectedRecipe = useSelectedRecipe(recipes);
  const { held, hold, rests } = useSteadyRows();
  // biome-ignore lint/correctness/useExhaustiveDependencies: held items may disappear when `rests` changes
  const { sortedItems, checkedCount } = useMemo(
    () => listToShow(list, hideChecked, held.current?.itemIds),
    [list, hideChecked, rests],
  );
  const { isPinned, inlineButton, updatePin } = usePinnedButton();
  const { scrollsDown, onScroll } = useScrollsDown();
  const hasItems = sortedItems.length > 0;
  const hasPinnedButton = checkedCount > 0 && isPinned && (held.current?.hasButton ?? true);
  const toggle = useLatestCallback((items: ShoppingListItemEdge[]) => {
    const itemIds = new Set(sortedItems.map(({ node }) => node.id));
    hold({ itemIds, hasButton: hasPinnedButton });
    return toggleItems(items, { showAfterPaint: true });
  });

  const complete = () => {
    // This trip is about the ticked items, and not about a cart that was transferred earlier.
    dispatch(setCheckedOutSlItemIds({}));
    openSheet(<ShoppingListStoreListModal />);
  };
  const write = () => navigation.navigate('SearchNewItemsContainer');
  const add = () =>
    openSheet(<AddToShoppingListOptionsModal onBarcode={scanToList} onWrite={write} />);
  const openOptions = (actions: ListActions) =>
    openSheet(<ShoppingListOptionsModal {...actions} completeSelectedItems={complete} />);

  const slItems = useDeferredValue(list.shoppinglistitemSet.edges);
  const above = useMemo(() => <Carts slItems={slItems} />, [slItems]);
  const below = (isEndNear || !hasItems) && !selectedRecipe && (
    <>
      {!hasItems && checkedCount > 0 && (
        <ThemeButtonText onPress={() => dispatch(hideCheckedSlItems())} text="Show checked items" />
      )}
      {checkedCount > 0 ? (
        <DoneShopping buttonRef={inlineButton} count={checkedCount} onComplete={complete} />
      ) : (
        <InviteMorePeopleCard />
      )}
      {SUGGESTIONS_AND_SPENDING}
    </>
  );

  return (
    <>
      <ShoppingListItemsList
        above={above}
        below={
          <>
            {below}
            <View style={styles.end} />
          </>
        }
        navToAddNew={add}
        onEndReached={() => startTransition(() => setEndNear(true))}
        onOptions={openOptions}
        onScroll={event => {
          setShopListYOffset(event);
          updatePin();
          onScroll(event);
        }}
        onToggleItems={toggle}
        ref={setShopListRef}
        refreshControl={<RefreshControl onRefresh={refreshShoppingList} />}
        remainingSlItemsCount={remainingCount}
        shoppingListItems={sortedItems}
        shoppingListRecipes={recipes}
      />
      {hasPinnedButton && <PinnedCompleteButton count={checkedCount} onComplete={complete} />}
      {hasItems && (
        <FabOverList
          accessibilityLabel="Add to shopping list"
          isAside={scrollsDown}
          onPress={add}
        />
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
  const list = data?.shoppingList ?? undefined;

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
