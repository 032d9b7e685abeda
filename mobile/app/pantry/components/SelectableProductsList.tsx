import type { FlashListProps, ListRenderItemInfo } from '@shopify/flash-list';
import { Component, memo, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { LongList } from '../../components/lists/LongList';
import type { useSavedIds } from '../../core/data/unsent';
import { getProductImage } from '../../core/utils/images';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { PurchaseEdge } from '../../products/purchaseRecord';
import type { SelectItems } from '../selection/productOptionsCards';
import {
  NOTHING_SELECTED,
  type Selection,
  select,
  selectionOf,
  toggle,
} from '../selection/selection';
import { type ItemDetails, SelectableProductItem } from './SelectableProductItem';

type Toggle<Item> = (item: Item, selected: boolean) => void;

type RowProps<Item extends PurchaseEdge> = {
  item: Item;
  selected: boolean;
  toggleItem: Toggle<Item>;
  /** Replaces the default row. When this function changes, all rows render again. */
  renderItem?: (item: Item, toggleItem: Toggle<Item>, selected: boolean) => ReactNode;
  productOptions?: (item: Item) => ItemDetails;
  navToProductDetail?: (item: Item) => void;
};

type Props<Item extends PurchaseEdge> = Pick<
  FlashListProps<Item>,
  'ListHeaderComponent' | 'ListEmptyComponent' | 'ListFooterComponent'
> &
  Pick<RowProps<Item>, 'renderItem' | 'productOptions' | 'navToProductDetail'> & {
    products: readonly Item[];
    /** What is selected before it is saved gets another id. */
    savedIds: ReturnType<typeof useSavedIds>;
    /** Called with the whole selection after each change. */
    onToggle?: (selection: Selection) => void;
    readMore?: () => unknown;
    refetch?: () => unknown;
  };

function Row<Item extends PurchaseEdge>({
  item,
  selected,
  toggleItem,
  renderItem,
  productOptions,
  navToProductDetail,
}: RowProps<Item>) {
  if (renderItem) return renderItem(item, toggleItem, selected);
  const { product } = item.node;
  return (
    <SelectableProductItem
      imageUrl={getProductImage(product)}
      item={item}
      name={product?.productName}
      navToProductDetail={navToProductDetail}
      onToggle={toggleItem}
      selected={selected}
      {...productOptions?.(item)}
    />
  );
}

// Each new page replaces the edge objects, so the nodes are compared.
const MemoRow = memo(
  Row,
  ({ item: shown, ...known }, { item, ...next }) =>
    shown.node === item.node &&
    (Object.keys(next) as (keyof typeof next)[]).every(name => next[name] === known[name]),
) as typeof Row;

const keyOf = ({ node }: PurchaseEdge) => node.id ?? '';

/** A list of purchases in which the user can select several. */
export class SelectableProductsList<Item extends PurchaseEdge> extends Component<
  Props<Item>,
  Selection
> {
  state: Selection = NOTHING_SELECTED;

  // React updates the state with a delay, and a second tap may come before that.
  private selection = NOTHING_SELECTED;

  private change(selection: Selection) {
    this.selection = selection;
    this.setState(selection);
    this.props.onToggle?.(selection);
  }

  toggleItem: Toggle<Item> = (item, selected) =>
    this.change(toggle(this.selection, item, selected, this.props.products));

  selectItems: SelectItems = (productIds, purchaseIds, replace) => {
    const before = replace ? NOTHING_SELECTED : this.selection;
    this.change(
      select(
        [...new Set([...before.selectedProductIds, ...productIds])],
        [...new Set([...before.selectedPurchaseIds, ...purchaseIds])],
      ),
    );
  };

  selectAll = () => this.change(selectionOf(this.props.products, true));

  unselect = (items: readonly PurchaseEdge[]) =>
    this.change(
      items.reduce((left, item) => toggle(left, item, true, this.props.products), this.selection),
    );

  unselectAll = () => this.change(NOTHING_SELECTED);

  /** What the list now contains under the back end's ids stays selected under these. */
  private followSavedIds() {
    const { products, savedIds } = this.props;
    const { selectedProductIds, selectedPurchaseIds, allSelected } = this.selection;
    const listed = new Set(products.flatMap(({ node }) => [node.id, node.product?.id]));
    const isSavedAs = (id: string) => listed.has(savedIds[id]);
    if (!selectedPurchaseIds.some(isSavedAs)) return;
    const now = (ids: string[]) => [...new Set(ids.map(id => (isSavedAs(id) ? savedIds[id] : id)))];
    this.change(select(now(selectedProductIds), now(selectedPurchaseIds), allSelected));
  }

  /**
   * What housemates have added since "select all" isn't selected, so it mustn't be
   * removed with the rest.
   */
  componentDidUpdate({ products: former }: Props<Item>) {
    this.followSavedIds();
    const { products } = this.props;
    if (products === former || !this.selection.allSelected) return;
    const selected = new Set(this.selection.selectedPurchaseIds);
    if (products.every(item => selected.has(keyOf(item)))) return;
    this.change({ ...this.selection, allSelected: false });
  }

  private renderItem = ({ item }: ListRenderItemInfo<Item>) => {
    const { renderItem, productOptions, navToProductDetail } = this.props;
    return (
      <MemoRow
        item={item}
        navToProductDetail={navToProductDetail}
        productOptions={productOptions}
        renderItem={renderItem}
        selected={this.state.selectedPurchaseIds.includes(keyOf(item))}
        toggleItem={this.toggleItem}
      />
    );
  };

  render() {
    const { products, refetch, readMore } = this.props;
    const { ListHeaderComponent, ListEmptyComponent, ListFooterComponent } = this.props;
    return (
      <LongList
        contentContainerStyle={styles.content}
        data={products}
        extraData={this.state}
        keyExtractor={keyOf}
        ListEmptyComponent={ListEmptyComponent}
        ListFooterComponent={ListFooterComponent}
        ListHeaderComponent={ListHeaderComponent}
        readMore={readMore}
        refreshControl={refetch && <RefreshControl onRefresh={refetch} />}
        renderItem={this.renderItem}
      />
    );
  }
}

const styles = StyleSheet.create({
  // Leaves room to scroll the last rows out from under the actions.
  content: { paddingBottom: 90 },
});
