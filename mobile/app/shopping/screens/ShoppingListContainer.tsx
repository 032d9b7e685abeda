import { useMemo } from 'react';
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import OrderGroceriesCard from '../../carts/components/OrderGroceriesCard';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { useDefaultCart } from '../../carts/defaultCart';
import { Fab } from '../../components/common/Fab';
import { setShopListRef, setShopListYOffset } from '../../components/common/ListScrollRegistry';
import Loading from '../../components/common/Loading';
import { SearchHeader } from '../../components/common/SearchHeader';
import { TryAgain } from '../../components/common/TryAgain';
import { openOptionsModal } from '../../core/actions/modalActions';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { isBuilt } from '../../core/navigation/builtScreens';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { LINE_GRAY } from '../../core/theme/colors';
import SpendSummaryContainer from '../../invoices/spending/SpendSummaryContainer';
import { RefreshControl } from '../../platform/RefreshControl';
import { SHOPPING_LIST_QUERY } from '../catalog/shoppingListCatalog';
import { useListAndCount } from '../catalog/withShoppingList';
import AddToShoppingListOptionsModal from '../components/AddToShoppingListOptionsModal';
import { DoneShopping, PinnedCompleteButton } from '../components/DoneShopping';
import InviteMorePeopleCard from '../components/InviteMorePeopleCard';
import RecommendedIngredientsContainer from '../components/RecommendedIngredientsContainer';
import ShoppingListAdContainer from '../components/ShoppingListAdContainer';
import type { ListActions } from '../components/ShoppingListHeader';
import ShoppingListItemsList from '../components/ShoppingListItemsList';
import ShoppingListOptionsModal from '../components/ShoppingListOptionsModal';
import { useCompletion } from '../components/useCompletion';
import { usePinnedButton } from '../components/usePinnedButton';
import { listToShow } from '../listToShow';
import { getShoppingState } from '../shoppingState';
import { toggleItems } from '../ticks';
import { useSelectedRecipe } from '../useSelectedRecipe';

type Navigation = ScreenProps<'ShoppingListContainer'>['navigation'];

const refresh = () => refetchQuerySilent(SHOPPING_LIST_QUERY);

function Header({ navigation }: { navigation: Navigation }) {
  const dispatch = useDispatch();
  const { defaultCart, defaultCartLoading } = useDefaultCart();
  const search = () => {
    if (defaultCartLoading) return;
    if (!defaultCart) return dispatch(openOptionsModal({ content: <SetDefaultStoreModal /> }));
    const cartId = defaultCart.node.id;
    navigation.navigate('SearchStoreProductsContainer', { cartId, defaultStore: true });
  };
  return (
    <View style={styles.header}>
      <SearchHeader
        button
        {...(isBuilt('SearchStoreProductsContainer')
          ? { placeholder: 'Search the grocery store', onHeaderPressed: search }
          : {
              placeholder: 'What would you like to add?',
              onHeaderPressed: () => navigation.navigate('SearchNewItemsContainer'),
            })}
        rightButtons={
          <View style={styles.headerButtons}>
            {isBuilt('BarcodeScanner') && (
              <TouchableOpacity
                accessibilityLabel="Scan a barcode"
                accessibilityRole="button"
                onPress={() => navigation.navigate('BarcodeScanner', { scanType: 'SHOPPING_LIST' })}
                style={styles.headerButton}
              >
                <Image
                  source={require('../../../assets/icons/barcode.png')}
                  style={styles.barcode}
                />
              </TouchableOpacity>
            )}
            <TouchableOpacity
              accessibilityLabel="Receipts"
              accessibilityRole="button"
              onPress={() => navigation.navigate('InvoiceListContainer')}
              style={styles.headerButton}
            >
              <Image
                source={require('../../../assets/icons/shoppingList/receipt.png')}
                style={styles.receipt}
              />
            </TouchableOpacity>
          </View>
        }
      />
    </View>
  );
}

/** The SHOP tab: everything the household means to buy. */
export default function ShoppingListContainer({
  navigation,
}: ScreenProps<'ShoppingListContainer'>) {
  const dispatch = useDispatch();
  const { hideChecked } = useSelector(getShoppingState);
  const { defaultStoreId } = useDefaultCart();
  const { shoppingListQuery, remainingSlItemsCount } = useListAndCount();
  const list = shoppingListQuery.data?.shoppingList;
  const selectedRecipe = useSelectedRecipe(list?.shoppinglistrecipeSet.edges);
  const { complete, isHidingChecked } = useCompletion(list);
  const { sortedItems, visibleChecked, checkedCount } = useMemo(
    () => listToShow(list, hideChecked || isHidingChecked),
    [list, hideChecked, isHidingChecked],
  );
  const { isPinned, inlineButton, updatePin } = usePinnedButton();

  const write = () => navigation.navigate('SearchNewItemsContainer');
  const scan = () => navigation.navigate('BarcodeScanner', { scanType: 'SHOPPING_LIST' });
  const add = () =>
    dispatch(
      openOptionsModal({
        content: <AddToShoppingListOptionsModal onBarcode={scan} onWrite={write} />,
      }),
    );
  const openOptions = (actions: ListActions) =>
    dispatch(
      openOptionsModal({
        content: (
          <ShoppingListOptionsModal
            {...actions}
            completeSelectedItems={complete}
            selectedItems={visibleChecked}
            shoppingList={list}
          />
        ),
      }),
    );

  const renderBelow = () => (
    <>
      {!selectedRecipe && (
        <>
          {checkedCount > 0 ? (
            <DoneShopping buttonRef={inlineButton} count={checkedCount} onComplete={complete} />
          ) : (
            <InviteMorePeopleCard />
          )}
          <ShoppingListAdContainer bottomBorder />
          <RecommendedIngredientsContainer />
          <SpendSummaryContainer />
        </>
      )}
      <View style={styles.end} />
    </>
  );

  const renderBody = () => {
    if (!list) {
      const hasFailed = !shoppingListQuery.loading && !!shoppingListQuery.error;
      return hasFailed ? <TryAgain onPress={() => shoppingListQuery.refetch()} /> : <Loading />;
    }
    return (
      <>
        <ShoppingListItemsList
          navToAddNew={add}
          onOptions={openOptions}
          onToggleItems={toggleItems}
          remainingSlItemsCount={remainingSlItemsCount}
          screenful={{
            ref: setShopListRef,
            refreshControl: <RefreshControl onRefresh={refresh} />,
            onScroll: event => {
              setShopListYOffset(event);
              updatePin();
            },
            above: (
              <OrderGroceriesCard
                defaultStoreId={defaultStoreId}
                key={defaultStoreId}
                slItems={list.shoppinglistitemSet.edges}
              />
            ),
            below: renderBelow(),
          }}
          shoppingListItems={sortedItems}
          shoppingListRecipes={list.shoppinglistrecipeSet.edges}
          showActionsCard
        />
        {checkedCount > 0 && isPinned && (
          <PinnedCompleteButton count={checkedCount} onComplete={complete} />
        )}
        {sortedItems.length > 0 && (
          <Fab accessibilityLabel="Add to shopping list" onPress={add}>
            <Image
              source={require('../../../assets/icons/shoppingList/plus-white.png')}
              style={styles.plus}
            />
          </Fab>
        )}
      </>
    );
  };

  return (
    <View style={styles.screen}>
      <Header navigation={navigation} />
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  header: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  headerButtons: { alignItems: 'center', flexDirection: 'row', paddingRight: 10 },
  headerButton: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  barcode: { height: 29, tintColor: 'black', width: 29 },
  receipt: { height: 24, tintColor: 'black', width: 24 },
  plus: { height: 24, width: 24 },
  end: { height: 100 },
});
