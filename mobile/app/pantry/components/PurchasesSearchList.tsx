import { type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { LongList } from '../../components/lists/LongList';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { Pages } from '../../core/data/read';
import { openSheet } from '../../core/sheets';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { isConsumed, type StoredPurchase } from '../../products/purchaseRecord';
import { useUsedUpInPlace } from '../useUsedUpInPlace';
import { EmptyPurchaseList } from './EmptyPurchaseList';
import { NewEachDay } from './NewEachDay';
import { AddSearchedProduct, ListEnd } from './PurchaseListFooter';
import { REMOVED } from './PurchaseQuantityButtons';
import { PurchaseRow, PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';
import { SelectIngredientMatch } from './SelectIngredientMatch';

type Edge = { node: StoredPurchase };

type Purchases = { edges: readonly Edge[]; pageInfo: { hasNextPage: boolean } };

type Props = {
  purchases: Pages<Purchases>;
  /** The text that was searched for in the whole pantry. */
  submittedSearchTerm?: string;
  /** The category whose purchases are shown. */
  categoryName?: string;
  categoryId?: string;
  /** Shown after the last purchase. By default, it offers to add the searched product. */
  footer?: ReactNode;
  /** Called when the removal of a purchase has been saved. */
  afterRemove?: () => void;
};

const keyExtractor = ({ id, status }: StoredPurchase) => `${id}_${status}`;

function PurchaseRows({
  purchases: { refetch, readMore },
  known: { edges, pageInfo },
  submittedSearchTerm,
  categoryName,
  categoryId,
  footer = <AddSearchedProduct searchTerm={submittedSearchTerm} />,
  afterRemove,
}: Props & { known: Purchases }) {
  const { rows, clearUsedUp } = useUsedUpInPlace(edges);
  // Each new page replaces the edge objects, but the nodes stay the same. So the list receives the
  // nodes.
  const shownPurchases = useMemo(() => rows.map(({ node }) => node), [rows]);

  const refresh = () => {
    clearUsedUp();
    return refetch();
  };

  const onRemoved = useLatestCallback(afterRemove);
  const readAgain = useLatestCallback(refetch);
  const offersMatch = categoryName === 'Missing Ingredient Match';
  const renderRow = useCallback(
    ({ item }: { item: StoredPurchase }) => {
      // A used-up purchase is missing in the query's result, so its row must read it from the
      // cache.
      const Row = isConsumed(item) ? PurchaseRowWithQuantity : PurchaseRow;
      return (
        <>
          <Row
            addToShoppingList
            afterRemove={onRemoved}
            expirationText
            largeImageFile={item.product?.largeImageFile}
            noBorder
            openSheet={openSheet}
            productName={item.product?.productName}
            purchase={{ node: item }}
            undoText={REMOVED}
          />
          {offersMatch && !!item.product && (
            <SelectIngredientMatch product={item.product} refetch={readAgain} />
          )}
        </>
      );
    },
    [offersMatch, onRemoved, readAgain],
  );

  return (
    <View style={styles.list}>
      <NewEachDay>
        <LongList
          data={shownPurchases}
          keyExtractor={keyExtractor}
          ListEmptyComponent={
            <EmptyPurchaseList
              categoryId={categoryId}
              categoryName={categoryName}
              submittedSearchTerm={submittedSearchTerm}
            />
          }
          ListFooterComponent={<ListEnd pageInfo={pageInfo}>{footer}</ListEnd>}
          readMore={readMore}
          refreshControl={<RefreshControl onRefresh={refresh} />}
          renderItem={renderRow}
        />
      </NewEachDay>
    </View>
  );
}

/** Lists purchases with their quantities. */
export const PurchasesSearchList = (props: Props) => (
  <WhenKnown query={props.purchases}>
    {known => <PurchaseRows {...props} known={known} />}
  </WhenKnown>
);

const styles = StyleSheet.create({ list: { backgroundColor: 'white', flex: 1 } });
