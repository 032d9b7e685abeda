import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { Component, type ReactElement } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import Loading from '../../components/common/Loading';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { TryAgain } from '../../components/common/TryAgain';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import { openOptionsModal } from '../../core/actions/modalActions';
import { firstSight } from '../../platform/firstSight';
import { RefreshControl } from '../../platform/RefreshControl';
import { ConnectYourStoresCard } from '../../stores/components/ConnectYourStoresCard';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';
import { type WithPantryCategories, withPantryCategories } from '../catalog/withPurchases';
import { HIDDEN_WHEN_EMPTY_CATEGORY_NAMES } from '../categoryTables';
import { CategoryRow, remainingPurchases } from './CategoryRow';

const CARD_POSITION = 6;

type Row = PantryCategoryEdge | 'ConnectYourStoresCard';

type Props = WithPantryCategories &
  WithNavigation & {
    /** Opens the form for a new category. */
    addNewCategory: () => void;
    onOpenCategory?: (category: PantryCategoryEdge) => void;
    resetSearch?: () => void;
    getRef?: (list: FlashListRef<Row> | null) => void;
    onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
    ListHeaderComponent?: ReactElement;
    openOptionsModal: typeof openOptionsModal;
  };

type State = { refetching: boolean };

const keyOf = (row: Row) => (typeof row === 'string' ? row : row.node.id);

const isShown = (category: PantryCategoryEdge) =>
  !HIDDEN_WHEN_EMPTY_CATEGORY_NAMES.includes(category.node.name.toLowerCase()) ||
  remainingPurchases(category).length > 0;

/** Shows the household's pantry by category. */
export class PurchaseListContainerPure extends Component<Props, State> {
  state: State = { refetching: false };

  /** The names of the categories in the order in which they were first rendered. */
  private drawnCategories: string[] = [];

  componentDidMount() {
    if (!this.props.categories.data) firstSight.end();
  }

  private refresh = async () => {
    this.setState({ refetching: true });
    try {
      await this.props.categories.refetch();
    } catch {
      // The list keeps its data, and the client has logged the error.
    }
    this.setState({ refetching: false });
  };

  private addProducts = (category: string) => {
    const { navigation, resetSearch } = this.props;
    navigation.navigate('CategoryProductsContainer', { category, resetSearch });
  };

  private getRows() {
    return this.props.categories.data?.edges.flatMap<Row>((category, position) => [
      ...(position === CARD_POSITION ? (['ConnectYourStoresCard'] as const) : []),
      ...(isShown(category) ? [category] : []),
    ]);
  }

  private getCategoryIndex(name: string) {
    if (!this.drawnCategories.includes(name)) this.drawnCategories.push(name);
    return this.drawnCategories.indexOf(name);
  }

  private renderRow = ({ item: row }: ListRenderItemInfo<Row>) =>
    typeof row === 'string' ? (
      <ConnectYourStoresCard />
    ) : (
      <CategoryRow
        category={row}
        categoryIndex={this.getCategoryIndex(row.node.name)}
        onAddProducts={this.addProducts}
        onOpenCategory={this.props.onOpenCategory}
        openOptionsModal={this.props.openOptionsModal}
      />
    );

  private renderFooter = () => (
    <View style={styles.footer}>
      {this.props.categories.data?.pageInfo.hasNextPage && <Loading />}
      <View style={styles.addCategory}>
        <ThemeButtonOutline
          onPress={this.props.addNewCategory}
          text="Add New Category or Location"
        />
      </View>
    </View>
  );

  render() {
    const { categories, getRef, onScroll, ListHeaderComponent } = this.props;
    const rows = this.getRows();
    if (!rows) {
      const hasFailed = categories.error && !this.state.refetching;
      return hasFailed ? <TryAgain onPress={this.refresh} /> : <Loading />;
    }
    return (
      <FlashList
        data={rows}
        keyExtractor={keyOf}
        ListFooterComponent={this.renderFooter()}
        ListHeaderComponent={ListHeaderComponent}
        // Otherwise the list would keep its position, and a new first category would be out of
        // sight.
        maintainVisibleContentPosition={{ disabled: true }}
        onLoad={firstSight.end}
        onEndReached={categories.readMore}
        onEndReachedThreshold={0.5}
        onScroll={onScroll}
        ref={getRef}
        refreshControl={<RefreshControl onRefresh={this.refresh} />}
        renderItem={this.renderRow}
        scrollEventThrottle={1}
      />
    );
  }
}

export default withNavigation(
  withPantryCategories(connect(null, { openOptionsModal })(PurchaseListContainerPure)),
);

const styles = StyleSheet.create({
  footer: { height: 180, paddingTop: 20 },
  addCategory: { height: 60 },
});
