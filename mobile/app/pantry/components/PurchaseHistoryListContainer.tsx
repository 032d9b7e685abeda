import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { useSavedIds } from '../../core/data/unsent';
import { NavigationService } from '../../core/navigation/navigationService';
import { isSelecting } from '../../core/store/slices/productOptionsCards';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import { isConsumed } from '../../products/purchaseRecord';
import type { HouseholdPurchaseEdge } from '../catalog/purchasesCatalog';
import { usePurchaseHistory } from '../catalog/usePurchases';
import { PAST_PURCHASES_BUTTONS } from '../selection/productOptionsButtons';
import type { Selection } from '../selection/selection';
import { useSelectionCard } from '../selection/useSelectionCard';
import { useUnselectGone } from '../selection/useUnselectGone';
import { EmptyPurchaseList } from './EmptyPurchaseList';
import { PurchaseListFooter } from './PurchaseListFooter';
import { SelectableProductsList } from './SelectableProductsList';

type Props = { submittedSearchTerm: string };

const HISTORY_ROW = { historyFilter: true };
const getHistoryRow = () => HISTORY_ROW;
const openProduct = ({ node }: HouseholdPurchaseEdge) => {
  const { product } = node;
  if (product) NavigationService.navigate('ProductContainer', { node: { ...node, product } });
};

function PurchaseHistoryList({ submittedSearchTerm }: Props) {
  const purchases = usePurchaseHistory(submittedSearchTerm);
  const { error, refetch, readMore } = purchases;
  const card = useSelectionCard();
  const isCardOpen = useSelector(isSelecting);
  const savedIds = useSavedIds();
  const list = useRef<SelectableProductsList<HouseholdPurchaseEdge>>(null);
  useUnselectGone(purchases.data?.edges, isConsumed, gone => list.current?.unselect(gone));

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  const onToggle = ({ selectedProductIds, selectedPurchaseIds }: Selection) => {
    const count = selectedPurchaseIds.length;
    if (count === 0) {
      card.close();
      return;
    }
    card.open({
      ids: selectedProductIds,
      purchaseIds: selectedPurchaseIds,
      selectedProducts: purchases.data?.edges.flatMap(({ node }) =>
        selectedPurchaseIds.includes(node.id) ? node : [],
      ),
      text: `${pluralize(count, 'purchase')} selected`,
      buttonsSet: PAST_PURCHASES_BUTTONS,
      cameFrom: 'Past purchases',
      submittedSearchTerm,
      // The list may have unmounted when the user presses "Undo".
      selectItems: (...items) => list.current?.selectItems(...items),
      unselectAll: () => list.current?.unselectAll(),
    });
  };

  return (
    <View style={styles.container}>
      {!isCardOpen && (
        <Text accessibilityRole="header" style={styles.title}>
          Pantry History
        </Text>
      )}
      <WhenKnown query={purchases}>
        {({ edges, pageInfo }) => (
          <SelectableProductsList
            ListEmptyComponent={
              <EmptyPurchaseList historyFilter submittedSearchTerm={submittedSearchTerm} />
            }
            ListFooterComponent={<PurchaseListFooter historyFilter pageInfo={pageInfo} />}
            navToProductDetail={openProduct}
            onToggle={onToggle}
            productOptions={getHistoryRow}
            products={edges}
            readMore={readMore}
            ref={list}
            refetch={refetch}
            savedIds={savedIds}
          />
        )}
      </WhenKnown>
    </View>
  );
}

/** Lists the used-up purchases, latest first. A new search clears the selection. */
export const PurchaseHistoryListContainer = (search: Props) => (
  <PurchaseHistoryList key={search.submittedSearchTerm} {...search} />
);

const styles = StyleSheet.create({
  container: { flex: 1 },
  title: { ...TEXTS.page, lineHeight: 30, paddingBottom: 10, paddingHorizontal: 20 },
});
