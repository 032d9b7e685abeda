import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { Component, type ReactElement } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { FIRST_ROWS } from '../../components/common/LongList';
import { NewEachDay } from '../../components/common/NewEachDay';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { WhenKnown } from '../../components/common/WhenKnown';
import { NavigationService } from '../../core/navigation/navigationService';
import { firstSight } from '../../platform/firstSight';
import { RefreshControl } from '../../platform/RefreshControl';
import { ConnectYourStoresCard } from '../../stores/components/ConnectYourStoresCard';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';
import { type WithPantryCategories, withPantryCategories } from '../catalog/usePantryCategories';
import { HIDDEN_WHEN_EMPTY_CATEGORY_NAMES } from '../categoryTables';
import { AfterPressedCategory } from './AfterPressedCategory';
import { CategoryRow, remainingPurchases } from './CategoryRow';

const CARD_POSITION = 6;

type Row = PantryCategoryEdge | 'ConnectYourStoresCard';

type Props = WithPantryCategories & {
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

const rowsOf = (categories: readonly PantryCategoryEdge[]) =>
  categories.flatMap<Row>((category, position) => [
    ...(position === CARD_POSITION ? (['ConnectYourStoresCard'] as const) : []),
    ...(isShown(category) ? [category] : []),
  ]);

const addProducts = (category: string) =>
  NavigationService.navigate('CategoryProductsContainer', { category });

/** Shows the household's pantry by category. */
export class PurchaseListContainerPure extends Component<Props> {
  /** The names of the categories in the order in which they were first rendered. */
  private drawnCategories: string[] = [];

  componentDidMount() {
    if (!this.props.categories.data) firstSight.end();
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
        onAddProducts={addProducts}
        onOpenCategory={this.props.onOpenCategory}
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
    const { categories, getRef, onOpenCategory, onScroll, ListHeaderComponent } = this.props;
    return (
      <WhenKnown query={categories}>
        {({ edges }) => (
          <AfterPressedCategory categories={edges} onOpenCategory={onOpenCategory}>
            <NewEachDay>
              <FlashList
                data={rowsOf(edges)}
                keyExtractor={keyOf}
                ListFooterComponent={this.renderFooter()}
                ListHeaderComponent={ListHeaderComponent}
                // Otherwise the list would keep its position, and a new first category would be out of
                // sight.
                maintainVisibleContentPosition={{ disabled: true }}
                onEndReached={categories.readMore}
                onEndReachedThreshold={0.5}
                onLoad={firstSight.end}
                onScroll={onScroll}
                overrideProps={FIRST_ROWS}
                ref={getRef}
                refreshControl={<RefreshControl onRefresh={categories.refetch} />}
                renderItem={this.renderRow}
                scrollEventThrottle={1}
              />
            </NewEachDay>
          </AfterPressedCategory>
        )}
      </WhenKnown>
    );
  }
}

export const PurchaseListContainer = withPantryCategories(PurchaseListContainerPure);

const styles = StyleSheet.create({
  footer: { height: 180, paddingTop: 20 },
  addCategory: { height: 60 },
});
