import { type ReactElement, type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import Loading from '../../components/common/Loading';
import { LongList } from '../../components/common/LongList';
import { TryAgain } from '../../components/common/TryAgain';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { openOptionsModal } from '../../core/actions/modalActions';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { ToastService } from '../../core/toast/toastService';
import { RefreshControl } from '../../platform/RefreshControl';
import { SelectIngredientMatch } from '../../products/components/SelectIngredientMatch';
import { isConsumed, type StoredPurchase } from '../../products/purchaseRecord';
import { useUsedUpInPlace } from '../useUsedUpInPlace';
import EmptyPurchaseList from './EmptyPurchaseList';
import { ListEnd, PurchaseListFooterPure } from './PurchaseListFooter';
import { PurchaseRow, PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

type Edge = { node: StoredPurchase };
type Sheet = { content: ReactElement };

type Rows = {
  purchases: { edges: readonly Edge[]; pageInfo: { hasNextPage: boolean } };
  refetch: () => Promise<unknown>;
  fetchMore: () => Promise<unknown>;
  /** The search whose results are shown; they come from the whole pantry. */
  submittedSearchTerm?: string;
  /** The category whose purchases are shown. */
  categoryName?: string;
  /** Under the last purchase; after a search, the offer to add what was searched for. */
  footer?: ReactNode;
  /** The removal of a purchase has been saved. */
  afterRemove?: () => void;
};

type Props = Omit<Rows, 'purchases'> & {
  purchases?: Rows['purchases'];
  loading: boolean;
  error?: unknown;
};

const keyExtractor = ({ id, status }: StoredPurchase) => `${id}_${status}`;

const showUndoRemove = (cancel: () => void) =>
  ToastService.showToastInModalWithAction(
    'The product was removed from your pantry.',
    'UNDO',
    cancel,
  );

function PurchaseRows({
  purchases: { edges, pageInfo },
  refetch,
  fetchMore,
  submittedSearchTerm,
  categoryName,
  footer = <PurchaseListFooterPure searchTerm={submittedSearchTerm} />,
  afterRemove,
}: Rows) {
  const dispatch = useDispatch();
  const { rows, clearUsedUp } = useUsedUpInPlace(edges);
  // Another page brings new edges around the purchases that are shown already.
  const shownPurchases = useMemo(() => rows.map(({ node }) => node), [rows]);

  const refresh = () => {
    clearUsedUp();
    return refetch();
  };

  const openSheet = useCallback((sheet: Sheet) => dispatch(openOptionsModal(sheet)), [dispatch]);
  const onRemoved = useLatestCallback(afterRemove);
  const readAgain = useLatestCallback(refetch);
  const offersMatch = categoryName === 'Missing Ingredient Match';
  const renderRow = useCallback(
    ({ item }: { item: StoredPurchase }) => {
      // What is used up is no longer part of the list that is read.
      const Row = isConsumed(item) ? PurchaseRowWithQuantity : PurchaseRow;
      return (
        <>
          <Row
            additionalDeleteButton={false}
            addToShoppingList
            afterRemove={onRemoved}
            deleteTextButton
            expirationText
            largeImageFile={item.product?.largeImageFile}
            noBorder
            onRemove={showUndoRemove}
            openOptionsModal={openSheet}
            productName={item.product?.productName}
            purchase={{ node: item }}
          />
          {offersMatch && !!item.product && (
            <SelectIngredientMatch product={item.product} refetch={readAgain} />
          )}
        </>
      );
    },
    [offersMatch, onRemoved, openSheet, readAgain],
  );

  return (
    <View style={styles.list}>
      <LongList
        data={shownPurchases}
        keyExtractor={keyExtractor}
        ListEmptyComponent={
          <EmptyPurchaseList
            categoryName={categoryName}
            submittedSearchTerm={submittedSearchTerm}
          />
        }
        ListFooterComponent={<ListEnd pageInfo={pageInfo}>{footer}</ListEnd>}
        readMore={() => fetchNextPage(pageInfo.hasNextPage, fetchMore)}
        refreshControl={<RefreshControl onRefresh={refresh} />}
        renderItem={renderRow}
      />
    </View>
  );
}

/** Purchases one below the other, each with its quantity. */
export function PurchasesSearchList({ purchases, loading, error, ...list }: Props) {
  if (purchases) return <PurchaseRows {...list} purchases={purchases} />;
  if (error) return <TryAgain onPress={list.refetch} />;
  return loading ? <Loading /> : null;
}

const styles = StyleSheet.create({ list: { backgroundColor: 'white', flex: 1 } });
