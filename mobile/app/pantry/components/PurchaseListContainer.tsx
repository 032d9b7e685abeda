import {
  FlashList,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItemInfo,
} from '@shopify/flash-list';
import {
  type ReactElement,
  type Ref,
  startTransition,
  useCallback,
  useEffect,
  useState,
} from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { ConnectedStoreButton } from '../../components/buttons/ConnectedStoreButton';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { InStepsAtStart, useIsDueAtStart } from '../../components/waiting/AfterFirstFrame';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { WhileInSight } from '../../components/waiting/WhileInSight';
import { NavigationService } from '../../core/navigation/navigationService';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { layOut } from '../../platform/screen/layOut';
import { splashScreen } from '../../platform/startUp/splashScreen';
import {
  ConnectYourStoresCard,
  useHasConnectYourStoresCard,
} from '../../stores/components/ConnectYourStoresCard';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';
import { usePantryCategories } from '../catalog/usePantryCategories';
import { HIDDEN_WHEN_EMPTY_CATEGORY_NAMES } from '../categoryTables';
import { CategoryRow, remainingPurchases } from './CategoryRow';
import { NewEachDay } from './NewEachDay';

const CARD_POSITION = 6;

/** As many as a phone shows are rendered at once, and the others after them. */
const FIRST_SHELVES = { initialDrawBatchSize: 5 };

type Row = PantryCategoryEdge | 'ConnectYourStoresCard';

type Props = {
  /** Opens the form for a new category. */
  addNewCategory: () => void;
  onOpenCategory?: (category: PantryCategoryEdge) => void;
  getRef?: (list: FlashListRef<Row> | null) => void;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  ListHeaderComponent?: ReactElement;
};

const keyOf = (row: Row) => (typeof row === 'string' ? row : row.node.id);

const isShown = (category: PantryCategoryEdge) =>
  !HIDDEN_WHEN_EMPTY_CATEGORY_NAMES.includes(category.node.name.toLowerCase()) ||
  remainingPurchases(category).length > 0;

const rowsOf = (categories: readonly PantryCategoryEdge[] = []) =>
  categories.flatMap<Row>((category, position) => [
    ...(position === CARD_POSITION ? (['ConnectYourStoresCard'] as const) : []),
    ...(isShown(category) ? [category] : []),
  ]);

const addProducts = (category: string, pantryCategoryId: string) =>
  NavigationService.navigate('CategoryProductsContainer', { category, pantryCategoryId });

/** The card between the categories already asks the same. */
const StorePrompt = () =>
  useHasConnectYourStoresCard() ? null : (
    <ConnectedStoreButton
      checkReceiptText="Are you missing something that you bought?"
      checkReceiptTextButton="Check your receipts"
      connectStoreText="Import purchases from your loyalty card or store account to your pantry"
      connectStoreTextButton="Connect a store"
    />
  );

const NO_ROWS: readonly Row[] = [];

/** At the start, the list measures itself before it has rows, in a step of its own. */
const ShelfList = ({ data, ...props }: FlashListProps<Row> & { ref?: Ref<FlashListRef<Row>> }) => (
  <FlashList {...props} data={useIsDueAtStart() ? data : NO_ROWS} />
);

/** Shows the household's pantry by category. */
export function PurchaseListContainer({
  addNewCategory,
  onOpenCategory,
  getRef,
  onScroll,
  ListHeaderComponent,
}: Props) {
  const categories = usePantryCategories();
  const rows = rowsOf(categories.data?.edges);

  // At the start, the list first measures its rows without their purchases. These follow in short
  // steps, and the splash screen stays until they are there.
  const [hasPurchases, setHasPurchases] = useState(() => !splashScreen.isShown());
  // A list without rows never calls `onLoad`.
  if (rows.length === 0 && !hasPurchases) setHasPurchases(true);
  // The list is measured as soon as it is there. What surrounds it is laid out before,
  // in a turn of its own.
  useEffect(layOut, []);
  const showPurchases = () => startTransition(() => setHasPurchases(true));
  useEffect(() => {
    if (hasPurchases) splashScreen.hide();
  }, [hasPurchases]);

  // Guided tours point at the first purchase.
  const tourCategoryId = categories.data?.edges.find(
    category => remainingPurchases(category).length > 0,
  )?.node.id;
  const renderRow = useCallback(
    ({ item: row }: ListRenderItemInfo<Row>) => {
      if (typeof row === 'string') return <ConnectYourStoresCard />;
      return (
        <CategoryRow
          category={row}
          hasPurchases={hasPurchases}
          hasTourTarget={row.node.id === tourCategoryId}
          onAddProducts={addProducts}
          onOpenCategory={onOpenCategory}
        />
      );
    },
    [hasPurchases, onOpenCategory, tourCategoryId],
  );

  return (
    <WhenKnown query={categories}>
      {({ pageInfo }) => (
        <InStepsAtStart>
          <NewEachDay>
            <WhileInSight>
              <ShelfList
                data={rows}
                keyExtractor={keyOf}
                ListFooterComponent={
                  <View style={styles.footer}>
                    {pageInfo.hasNextPage && <Loading />}
                    <View style={styles.addCategory}>
                      <ThemeButtonOutline
                        onPress={addNewCategory}
                        text="Add New Category or Location"
                      />
                    </View>
                    {!pageInfo.hasNextPage && <StorePrompt />}
                  </View>
                }
                ListHeaderComponent={ListHeaderComponent}
                // Otherwise the list would keep its position, and a new first category
                // would be out of sight.
                maintainVisibleContentPosition={{ disabled: true }}
                onEndReached={categories.readMore}
                onEndReachedThreshold={0.5}
                onLoad={showPurchases}
                onScroll={onScroll}
                overrideProps={FIRST_SHELVES}
                ref={getRef}
                refreshControl={<RefreshControl onRefresh={categories.refetch} />}
                renderItem={renderRow}
                scrollEventThrottle={1}
              />
            </WhileInSight>
          </NewEachDay>
        </InStepsAtStart>
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  footer: { minHeight: 180, paddingTop: 20 },
  addCategory: { minHeight: 60, marginBottom: 15 },
});
