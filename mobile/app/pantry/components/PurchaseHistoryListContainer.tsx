import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import type { RootState } from '../../core/store/state';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import type { HouseholdPurchaseEdge } from '../catalog/purchasesCatalog';
import {
  type WithFilteredPurchases,
  withHouseholdPurchaseQueryWithFilter,
} from '../catalog/withPurchases';
import type { Selection } from '../selection';
import { PAST_PURCHASES_BUTTONS } from '../selection/productOptionsButtons';
import {
  getVisibleOptions,
  type ProductOptionsCardOptions,
} from '../selection/productOptionsCards';
import EmptyPurchaseList from './EmptyPurchaseList';
import { PurchaseListFooter } from './PurchaseListFooter';
import { SelectableProductsList } from './SelectableProductsList';

type SearchProps = { submittedSearchTerm: string };
type Props = WithFilteredPurchases & WithNavigation & SearchProps;

const HISTORY_ROW = { historyFilter: true };
const getHistoryRow = () => HISTORY_ROW;
const keyExtractor = ({ node }: HouseholdPurchaseEdge) => node.id;
const isSelecting = (state: RootState) => 'singleton' in getVisibleOptions(state);

/** What the household has used up, the latest first. */
export function PurchaseHistoryListContainerPure({
  householdPurchases,
  error,
  refetch,
  fetchMore,
  submittedSearchTerm,
  navigation,
}: Props) {
  const dispatch = useDispatch();
  const isCardOpen = useSelector(isSelecting);
  const list = useRef<SelectableProductsList<HouseholdPurchaseEdge>>(null);

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  useEffect(
    () => () => {
      dispatch(closeProductOptionsCardSingleton());
    },
    [dispatch],
  );

  const onToggle = ({ selectedProductIds, selectedPurchaseIds }: Selection) => {
    const count = selectedPurchaseIds.length;
    if (count === 0) {
      dispatch(closeProductOptionsCardSingleton());
      return;
    }
    const options: ProductOptionsCardOptions = {
      ids: selectedProductIds,
      purchaseIds: selectedPurchaseIds,
      text: `${pluralize(count, 'purchase')} selected`,
      buttonsSet: PAST_PURCHASES_BUTTONS,
      cameFrom: 'Past purchases',
      submittedSearchTerm,
      activePurchaseCategoryFilters: [],
      // The card's "Undo" may come when this list is gone.
      selectItems: (...items) => list.current?.selectItems(...items),
      unselectAll: () => list.current?.unselectAll(),
    };
    dispatch(openProductOptionsCardSingleton({ options }));
  };

  // Always the same function: a new one would render all rows again.
  const openProduct = useCallback(
    ({ node }: HouseholdPurchaseEdge) => {
      const { product } = node;
      if (product) navigation.navigate('ProductContainer', { node: { ...node, product } });
    },
    [navigation],
  );

  const renderList = () => {
    if (!householdPurchases) return error ? <TryAgain onPress={refetch} /> : <Loading />;
    const { edges, pageInfo } = householdPurchases;
    return (
      <SelectableProductsList
        fetchMore={() => fetchNextPage(pageInfo.hasNextPage, fetchMore)}
        keyExtractor={keyExtractor}
        ListEmptyComponent={
          <EmptyPurchaseList historyFilter submittedSearchTerm={submittedSearchTerm} />
        }
        ListFooterComponent={<PurchaseListFooter historyFilter pageInfo={pageInfo} />}
        navToProductDetail={openProduct}
        onToggle={onToggle}
        productOptions={getHistoryRow}
        products={edges}
        ref={list}
        refetch={refetch}
        selectorKey="selectedPurchaseIdsDict"
      />
    );
  };

  return (
    <View style={styles.container}>
      {!isCardOpen && (
        <Text accessibilityRole="header" style={styles.title}>
          Pantry History
        </Text>
      )}
      {renderList()}
    </View>
  );
}

const WithHistory = withHouseholdPurchaseQueryWithFilter(
  withNavigation(PurchaseHistoryListContainerPure),
);

/** Another search begins with nothing selected. */
export default ({ submittedSearchTerm }: SearchProps) => (
  <WithHistory historyFilter key={submittedSearchTerm} submittedSearchTerm={submittedSearchTerm} />
);

const styles = StyleSheet.create({
  container: { flex: 1 },
  title: { ...TEXTS.page, lineHeight: 30, paddingBottom: 10, paddingHorizontal: 20 },
});
