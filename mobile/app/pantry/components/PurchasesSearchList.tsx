import { FlashList } from '@shopify/flash-list';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { openOptionsModal } from '../../core/actions/modalActions';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { ToastService } from '../../core/toast/toastService';
import { RefreshControl } from '../../platform/RefreshControl';
import { SelectIngredientMatch } from '../../products/components/SelectIngredientMatch';
import type { StoredPurchase } from '../purchaseRecord';
import { useUsedUpInPlace } from '../useUsedUpInPlace';
import EmptyPurchaseList from './EmptyPurchaseList';
import { ListEnd, PurchaseListFooterPure } from './PurchaseListFooter';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

type Edge = { node: StoredPurchase };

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

const NO_ANCHOR = { disabled: true };
const keyExtractor = ({ node }: Edge) => `${node.id}_${node.status}`;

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

  const refresh = () => {
    clearUsedUp();
    return refetch();
  };

  const renderRow = ({ item }: { item: Edge }) => {
    const { product } = item.node;
    return (
      <>
        <PurchaseRowWithQuantity
          additionalDeleteButton={false}
          addToShoppingList
          afterRemove={afterRemove}
          deleteTextButton
          expirationText
          largeImageFile={product?.largeImageFile}
          noBorder
          onRemove={showUndoRemove}
          openOptionsModal={sheet => dispatch(openOptionsModal(sheet))}
          productName={product?.productName}
          purchase={item}
        />
        {categoryName === 'Missing Ingredient Match' && !!product && (
          <SelectIngredientMatch product={product} refetch={refetch} />
        )}
      </>
    );
  };

  return (
    <View style={styles.list}>
      <FlashList
        data={rows}
        keyExtractor={keyExtractor}
        ListEmptyComponent={
          <EmptyPurchaseList
            categoryName={categoryName}
            submittedSearchTerm={submittedSearchTerm}
          />
        }
        ListFooterComponent={<ListEnd pageInfo={pageInfo}>{footer}</ListEnd>}
        // A first row that comes back would otherwise stand above the visible ones.
        maintainVisibleContentPosition={NO_ANCHOR}
        onEndReached={() => fetchNextPage(pageInfo.hasNextPage, fetchMore)}
        onEndReachedThreshold={0.5}
        refreshControl={<RefreshControl onRefresh={refresh} />}
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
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
