import { Component, createRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import type { RootState } from '../../core/store/state';
import { showFailure } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import {
  getVisibleOptions,
  type ProductOptionsCardOptions,
  type SelectItems,
} from '../../products/productOptionsCards';
import type { HouseholdPurchaseEdge } from '../catalog/purchasesCatalog';
import {
  type WithFilteredPurchases,
  withHouseholdPurchaseQueryWithFilter,
} from '../catalog/withPurchases';
import { PAST_PURCHASES_BUTTONS } from '../productOptionsButtons';
import type { Selection } from '../selection';
import EmptyPurchaseList from './EmptyPurchaseList';
import { PurchaseListFooter } from './PurchaseListFooter';
import { SelectableProductsList } from './SelectableProductsList';

type Props = WithFilteredPurchases &
  WithNavigation & {
    submittedSearchTerm: string;
    isCardOpen: boolean;
    openProductOptionsCardSingleton: (request: { options: ProductOptionsCardOptions }) => void;
    closeProductOptionsCardSingleton: () => void;
  };

const HISTORY_ROW = { historyFilter: true };
const getHistoryRow = () => HISTORY_ROW;
const keyExtractor = ({ node }: HouseholdPurchaseEdge) => node.id;

/** What the household has used up, the latest first. */
export class PurchaseHistoryListContainerPure extends Component<Props> {
  private list = createRef<SelectableProductsList<HouseholdPurchaseEdge>>();

  componentDidMount() {
    if (this.props.error) showFailure(this.props.error);
  }

  componentDidUpdate({ submittedSearchTerm, error }: Props) {
    if (this.props.error && this.props.error !== error) showFailure(this.props.error);
    if (this.props.submittedSearchTerm !== submittedSearchTerm) this.resetSelection();
  }

  componentWillUnmount() {
    this.props.closeProductOptionsCardSingleton();
  }

  private resetSelection() {
    this.props.closeProductOptionsCardSingleton();
    this.list.current?.unselectAllNoToggle();
  }

  // The card's "Undo" may come when this list is gone.
  private selectItems: SelectItems = (...items) => this.list.current?.selectItems(...items);
  private unselectAll = () => this.list.current?.unselectAll();

  private onToggle = ({ selectedProductIds, selectedPurchaseIds }: Selection) => {
    const count = selectedPurchaseIds.length;
    if (count === 0) {
      this.props.closeProductOptionsCardSingleton();
      return;
    }
    this.props.openProductOptionsCardSingleton({
      options: {
        ids: selectedProductIds,
        purchaseIds: selectedPurchaseIds,
        text: `${pluralize(count, 'purchase')} selected`,
        buttonsSet: PAST_PURCHASES_BUTTONS,
        cameFrom: 'Past purchases',
        submittedSearchTerm: this.props.submittedSearchTerm,
        activePurchaseCategoryFilters: [],
        selectItems: this.selectItems,
        unselectAll: this.unselectAll,
        refetch: this.props.refetch,
      },
    });
  };

  private fetchMore = () => {
    const { householdPurchases, fetchMore } = this.props;
    return fetchNextPage(householdPurchases?.pageInfo.hasNextPage, fetchMore);
  };

  private openProduct = ({ node }: HouseholdPurchaseEdge) => {
    const { product } = node;
    if (product) {
      this.props.navigation.navigate('ProductContainer', { node: { ...node, product } });
    }
  };

  private renderList() {
    const { householdPurchases, error, refetch, submittedSearchTerm } = this.props;
    if (!householdPurchases) return error ? <TryAgain onPress={refetch} /> : <Loading />;
    return (
      <SelectableProductsList
        fetchMore={this.fetchMore}
        keyExtractor={keyExtractor}
        ListEmptyComponent={
          <EmptyPurchaseList historyFilter submittedSearchTerm={submittedSearchTerm} />
        }
        ListFooterComponent={
          <PurchaseListFooter historyFilter pageInfo={householdPurchases.pageInfo} />
        }
        navToProductDetail={this.openProduct}
        onToggle={this.onToggle}
        productOptions={getHistoryRow}
        products={householdPurchases.edges}
        ref={this.list}
        refetch={refetch}
        selectorKey="selectedPurchaseIdsDict"
      />
    );
  }

  render() {
    return (
      <View style={styles.container}>
        {!this.props.isCardOpen && (
          <Text accessibilityRole="header" style={styles.title}>
            Pantry History
          </Text>
        )}
        {this.renderList()}
      </View>
    );
  }
}

const WithHistory = withHouseholdPurchaseQueryWithFilter(
  withNavigation(
    connect((state: RootState) => ({ isCardOpen: 'singleton' in getVisibleOptions(state) }), {
      openProductOptionsCardSingleton,
      closeProductOptionsCardSingleton,
    })(PurchaseHistoryListContainerPure),
  ),
);

export default ({ submittedSearchTerm }: { submittedSearchTerm: string }) => (
  <WithHistory historyFilter submittedSearchTerm={submittedSearchTerm} />
);

const styles = StyleSheet.create({
  container: { flex: 1 },
  title: {
    color: '#333',
    fontFamily: 'Lato-Black',
    fontSize: 24,
    lineHeight: 30,
    paddingBottom: 10,
    paddingHorizontal: 20,
  },
});
