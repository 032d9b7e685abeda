/*
 * Draws the comparison of carts as a grid that scrolls sideways as a whole and downwards by
 * product. `compareCarts` turns the carts and the shopping list into rows, and the order of
 * `carts` sets the columns in the stores, the products and the totals alike. Tapping a product
 * opens a sheet on top of the table; a store or "VIEW CART" hands the cart to `onOpenCart`, and
 * the list symbol goes back. In a low window, the stores and totals scroll along with the products
 * instead of staying in place.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useCallback, useMemo } from 'react';
import { FlatList, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type {
  ComparedCartEdge,
  ComparedItemEdge,
  ShoppingCartEdge,
} from '../../carts/catalog/cartsCatalog';
import { CartStore } from '../../carts/components/CartStore';
import { missingItems } from '../../carts/missingItems';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { openSheet } from '../../core/sheets';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import { LOW_WINDOW_HEIGHT } from '../../platform/screen/screenLimits';
import { textScale } from '../../platform/screen/textScale';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useListAndCount } from '../../shoppingList/catalog/useShoppingList';
import { countRows } from '../../shoppingList/listItems';
import { countInCart } from '../cartSections';
import { amountOf, type ComparedItem, compareCarts } from '../compareCarts';
import { openedLine } from '../useOpenedLine';
import { CompareCartsProductPreviewModal } from './CompareCartsProductPreviewModal';
import { ComparedLine } from './ComparedLine';

/**
 * The first column has this width in the stores, product and totals rows, which keeps the columns
 * aligned. It grows with the text size: 110 at a scale of 1.
 */
const NAMES_WIDTH = 50 + 60 * textScale;
/**
 * The least width of a column, 132 at a text scale of 1. The cells themselves have no fixed width
 * but share what the row has left.
 */
const LEAST_CART_WIDTH = 92 + 40 * textScale;
/** Of a row with a product. The rows in sight appear first. */
const ROW_HEIGHT = 126;
/** Of the header, the stores and the totals. */
const HEIGHT_AROUND_ROWS = 290;

type RowProps = {
  /**
   * `row.lines` holds one entry per cart, in the order of `carts`, so both must come from the same
   * array.
   */
  row: ComparedItem;
  carts: readonly ComparedCartEdge[];
  onOpen: (cartId: string, line: ComparedItemEdge) => void;
};

function ProductsRow({ row, carts, onOpen }: RowProps) {
  // Can be empty, in which case the line below the title is left out.
  const amount = amountOf(row);
  // `column` is the index of the cart and picks its entry from `row.lines`. The entry is undefined
  // where the store has no product, and `ComparedLine` is still drawn so that the cell keeps its
  // place.
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <Text numberOfLines={5} style={styles.name}>
          {capitalize(row.slItem.node.title ?? '')}
        </Text>
        {!!amount && <Text style={styles.detail}>{amount}</Text>}
      </View>
      {carts.map(({ node: { id, missingItemIds, store } }, column) => (
        <View key={id} style={styles.cell}>
          <ComparedLine
            isNew={!missingItemIds.includes(row.id)}
            line={row.lines[column]}
            onOpen={line => onOpen(id, line)}
            storeName={store.name}
          />
        </View>
      ))}
    </View>
  );
}

type TotalsProps = {
  carts: readonly ComparedCartEdge[];
  /** The number of items on the shopping list that are still to be bought. */
  itemCount: number;
  onOpenCart: (cart: ShoppingCartEdge) => void;
};

type StoresProps = TotalsProps & {
  slItems: readonly ShoppingListItemEdge[];
  onOpenList: () => void;
};

/**
 * The count in the first column covers the whole list, while the number for each store counts only
 * the rows of the list that its cart misses.
 */
const StoresRow = ({ carts, itemCount, slItems, onOpenCart, onOpenList }: StoresProps) => (
  <View style={[styles.row, styles.band]}>
    <TouchableOpacity
      accessibilityLabel={`Shopping list, ${pluralize(itemCount, 'item')}`}
      accessibilityRole="button"
      onPress={onOpenList}
      style={styles.names}
    >
      <FontAwesome color={THEME_GREEN} name="list-ul" size={22} />
      <Text style={styles.detail}>{pluralize(itemCount, 'item')}</Text>
    </TouchableOpacity>
    {carts.map(cart => (
      <View key={cart.node.id} style={styles.cell}>
        <CartStore
          cart={cart}
          compare
          missing={countRows(missingItems(cart.node, slItems))}
          onOpenCart={onOpenCart}
        />
      </View>
    ))}
  </View>
);

/**
 * Sets the number of products in each cart against the items still to buy, such as 7 of 9. A
 * missing total is shown as "$0.00".
 */
const TotalsRow = ({ carts, itemCount, onOpenCart }: TotalsProps) => (
  <View style={[styles.row, styles.totals]}>
    <View style={styles.names}>
      <Text style={styles.name}>Subtotal</Text>
      <Text style={styles.detail}>SHOPPING LIST</Text>
    </View>
    {carts.map(cart => (
      <View key={cart.node.id} style={styles.cell}>
        <Text style={styles.total}>{`$${(cart.node.totalPrice ?? 0).toFixed(2)}`}</Text>
        <Text
          style={styles.detail}
        >{`${countInCart(cart.node)}/${pluralize(itemCount, 'ITEM', true)}`}</Text>
        <ThemeButton
          accessibilityLabel={`View cart, ${cart.node.store.name}`}
          onPress={() => onOpenCart(cart)}
          style={styles.viewCart}
          text="VIEW CART"
          textStyle={styles.viewCartText}
        />
      </View>
    ))}
  </View>
);

type Props = {
  carts: readonly ComparedCartEdge[];
  goBack: () => void;
  onOpenCart: (cart: ShoppingCartEdge) => void;
};

/**
 * A table with one column per cart: the store above, its products in the rows, and the total below.
 */
export function CartsTable({ carts, goBack, onOpenCart }: Props) {
  const { shoppingListQuery, remainingSlItemsCount } = useListAndCount();
  const slItems = shoppingListQuery.data?.shoppingList?.shoppinglistitemSet.edges;
  // The empty list for a pending query is created inside the memo. Outside, it would be a new
  // array on each render and force the comparison to run again.
  const rows = useMemo(() => compareCarts(carts, slItems ?? []), [carts, slItems]);
  const { currentScreenWidth, currentScreenHeight } = useScreenWidth();
  // Passes on the ids that `openedLine` makes from the cart and the line, and the sheet looks up
  // the current data by them. That way it can follow changes made while it is open.
  const openLine = useCallback(
    (cartId: string, line: ComparedItemEdge) =>
      openSheet(<CompareCartsProductPreviewModal {...openedLine(cartId, line)} />),
    [],
  );
  // Built once here and placed in one of two spots below, depending on `isLow`: beside the list,
  // where it stays in sight, or as the list's header. `totals` is handled likewise as the footer.
  const stores = (
    <StoresRow
      carts={carts}
      itemCount={remainingSlItemsCount}
      onOpenCart={onOpenCart}
      onOpenList={goBack}
      slItems={slItems ?? []}
    />
  );
  const totals = (
    <TotalsRow carts={carts} itemCount={remainingSlItemsCount} onOpenCart={onOpenCart} />
  );
  // In a low window, the stores and totals would leave the products no room.
  const isLow = currentScreenHeight < LOW_WINDOW_HEIGHT * textScale;
  // The content needs an explicit width, since cells that share the space by `flex` have nothing
  // to divide in a horizontal scroll view. At a text scale of 1, three carts need 110 + 3 × 132 =
  // 506, so a screen 390 wide scrolls; two need 374 and are stretched to 390. The first rows are
  // counted similarly: a height of 800 gives (800 − 290) / 126, rounded up to 5. The minimum of 1
  // covers windows where the result is zero or negative.
  return (
    <ScrollView
      contentContainerStyle={{
        width: Math.max(currentScreenWidth, NAMES_WIDTH + carts.length * LEAST_CART_WIDTH),
      }}
      horizontal
      showsHorizontalScrollIndicator={false}
    >
      <View style={styles.grid}>
        {!isLow && stores}
        <FlatList
          data={rows}
          initialNumToRender={Math.max(
            1,
            Math.ceil((currentScreenHeight - HEIGHT_AROUND_ROWS) / ROW_HEIGHT),
          )}
          keyExtractor={({ id }) => id}
          ListFooterComponent={isLow ? totals : undefined}
          ListHeaderComponent={isLow ? stores : undefined}
          renderItem={({ item }) => <ProductsRow carts={carts} onOpen={openLine} row={item} />}
          showsVerticalScrollIndicator={false}
          style={styles.rows}
        />
        {!isLow && totals}
      </View>
    </ScrollView>
  );
}

/**
 * `flex: 1` on the cells gives each cart an equal share of the row, whatever its content. `names`
 * has a fixed width instead, and so stays out of that division.
 */
const styles = StyleSheet.create({
  grid: { flex: 1 },
  row: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    paddingVertical: 12,
  },
  band: { borderTopColor: LINE_GRAY, borderTopWidth: 1 },
  rows: { flex: 1 },
  names: { gap: 4, justifyContent: 'center', paddingLeft: 16, paddingRight: 8, width: NAMES_WIDTH },
  name: TEXTS.label,
  detail: TEXTS.detail,
  cell: { alignItems: 'center', flex: 1, gap: 3, justifyContent: 'center' },
  totals: { borderBottomWidth: 0, borderTopColor: LINE_GRAY, borderTopWidth: 2 },
  total: TEXTS.section,
  viewCart: { flexGrow: 0, marginTop: 5, minHeight: 30, minWidth: 104, width: 'auto' },
  viewCartText: { fontSize: 12 },
});
