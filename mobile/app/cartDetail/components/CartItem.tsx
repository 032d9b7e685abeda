/*
 * Draws one line of a cart as a row: the picture, the names, the price and the controls for
 * quantity and swapping. The row itself changes nothing; it reports taps through the callbacks and
 * leaves quantities to `ShoppingCartProductQuantityButtons`. Three conditions shape it: a swap in
 * progress replaces the whole row with a loading sign, a bought cart turns off its buttons, and a
 * line with `inTheCart` false gets a smaller picture and no swap button. The swap state comes from
 * the Redux store, the rest from the props.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getSlItemFormattedQuantity, getSlItemName } from '../../carts/cartItems';
import type { ShoppingCartItemEdge, ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { ShoppingCartProductQuantityButtons } from '../../carts/components/ShoppingCartProductQuantityButtons';
import { IconButton } from '../../components/buttons/IconButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Loading } from '../../components/waiting/Loading';
import { WaitingMark } from '../../components/waiting/WaitingMark';
import type { RootState } from '../../core/store/state';
import { CONTROL_GRAY, LINE_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { getProductFormattedQuantity } from '../../core/utils/productSize';
import { shortenTitle } from '../../core/utils/text';
import { getShoppingState } from '../../shoppingList/shoppingState';
import type { WantedProduct } from '../cartSections';
import { Allergens } from './Allergens';
import { DiscountTag } from './DiscountTag';

type Props = {
  cart: Pick<ShoppingCartNode, 'id' | 'store' | 'storeLocation'>;
  /** The cart has been bought, so its items can't be changed. */
  isFixed: boolean;
  /**
   * The row is memoized and compares props by identity, so a changed line must arrive as a new
   * object to be drawn again.
   */
  line: ShoppingCartItemEdge;
  /** The product on the shopping list, if the cart contains a different one. */
  substitutedProduct?: WantedProduct;
  /**
   * The callbacks get the line as an argument, so the list can hand the same functions to each
   * row. Closures made per row would be new on every render and defeat `memo`.
   */
  onOpenProduct: (line: ShoppingCartItemEdge) => void;
  onExplainSubstitution: (line: ShoppingCartItemEdge) => void;
  onSwapProduct: (line: ShoppingCartItemEdge) => void;
};

type PictureProps = { line: ShoppingCartItemEdge; needsExplanation: boolean };

/**
 * The "i" mark has two causes: a substitution to explain, or an uncertain product that is still in
 * the cart. Only the first changes what a tap on the picture does; see `openPicture`.
 */
function Picture({ line, needsExplanation }: PictureProps) {
  const { product, inTheCart, uncertain } = line.node;
  return (
    <>
      <CustomImage
        resizeMode="contain"
        source={{ uri: getProductImage(product) }}
        style={inTheCart ? styles.picture : styles.smallPicture}
      />
      {(needsExplanation || (uncertain && inTheCart)) && (
        <View style={styles.info}>
          <Text style={styles.infoText}>i</Text>
        </View>
      )}
    </>
  );
}

/** The names of the product and of the item on the shopping list. */
function Names({ line }: { line: ShoppingCartItemEdge }) {
  // A product in the cart has its name shortened with a limit of 80 and its size worked out for
  // the quantity in the cart. A removed one shows its full name and the size for a quantity of 1.
  // Allergens are left out for it.
  const { product, quantity, inTheCart, allergens } = line.node;
  const name = product?.productName ?? '';
  return (
    <>
      <Text style={styles.name}>
        {inTheCart ? shortenTitle(name, 80) : name}
        {getProductFormattedQuantity(line, inTheCart ? quantity : 1)}
      </Text>
      <View style={styles.listItem}>
        {inTheCart && <FontAwesome color={TEXT_SOFT} name="list-ul" size={11} />}
        <Text numberOfLines={2} style={styles.listItemText}>
          {getSlItemName(line)}
          {getSlItemFormattedQuantity(line)}
        </Text>
      </View>
      {inTheCart && <Allergens allergens={allergens} />}
    </>
  );
}

/** A product in the cart. A removed one stays visible and can be put back. */
export const CartItem = memo(function CartItem({
  cart,
  isFixed,
  line,
  substitutedProduct,
  onOpenProduct,
  onExplainSubstitution,
  onSwapProduct,
}: Props) {
  const { id, product, price, quantity, discount, inTheCart } = line.node;
  // Selects just this line's entry, so a swap of another item doesn't draw this row again. The
  // hook has to run before the early return below.
  const isSwapping = useSelector((state: RootState) => getShoppingState(state).swappingItemIds[id]);
  if (isSwapping) {
    // Keeps a minimum height of 112 during the swap, so that the row doesn't shrink to the size of
    // the loading sign and pull up the rows below.
    return (
      <View style={[styles.row, styles.swapping]}>
        <Loading />
      </View>
    );
  }

  const openProduct = () => onOpenProduct(line);
  // With a substitution, the picture explains it while the names still open the product. Without
  // one, both open the product. The accessibility label follows the same condition.
  const openPicture = substitutedProduct ? () => onExplainSubstitution(line) : openProduct;
  const name = product?.productName ?? '';
  // `isFixed` disables both touch areas, hides the swap button and turns the quantity buttons into
  // plain text. The waiting mark is tied to this line alone by a key made of the type name and the
  // id. A missing price is shown as "$0.00".
  return (
    <View style={styles.row}>
      <TouchableOpacity
        accessibilityLabel={substitutedProduct ? `Why ${name}?` : `Picture of ${name}`}
        accessibilityRole="button"
        disabled={isFixed}
        onPress={openPicture}
      >
        <Picture line={line} needsExplanation={!!substitutedProduct} />
      </TouchableOpacity>
      <View style={styles.details}>
        <View style={styles.words}>
          <TouchableOpacity
            accessibilityRole="button"
            disabled={isFixed}
            onPress={openProduct}
            style={styles.names}
          >
            <Names line={line} />
          </TouchableOpacity>
          {inTheCart && !isFixed && (
            <IconButton
              color={THEME_GREEN}
              label={`Swap ${name}`}
              name="exchange"
              onPress={() => onSwapProduct(line)}
              size={18}
              style={styles.swap}
            />
          )}
        </View>
        <View style={styles.bottom}>
          <Text style={styles.price}>{`$${(price ?? 0).toFixed(2)}`}</Text>
          <DiscountTag discount={discount} />
          <WaitingMark of={[`ShoppingCartItemNode:${line.node.id}`]} />
          <View style={styles.space} />
          {isFixed ? (
            <Text style={styles.fixedQuantity}>{quantity}</Text>
          ) : (
            <ShoppingCartProductQuantityButtons cart={cart} cartItem={line} />
          )}
        </View>
      </View>
    </View>
  );
});

/**
 * The "i" mark is placed absolutely within the touch area of the picture: 48 from the left plus a
 * width of 22 ends at 70, so it sticks out 5 beyond the corner of a 65 wide picture.
 */
const styles = StyleSheet.create({
  row: {
    backgroundColor: 'white',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  swapping: { minHeight: 112 },
  picture: { height: 65, width: 65 },
  smallPicture: { height: 55, width: 55 },
  info: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderColor: 'white',
    borderRadius: 11,
    borderWidth: 2,
    minHeight: 22,
    justifyContent: 'center',
    left: 48,
    position: 'absolute',
    top: 48,
    minWidth: 22,
  },
  infoText: TEXTS.mark,
  details: { flex: 1, gap: 8 },
  words: { flexDirection: 'row', gap: 10 },
  names: { flex: 1, gap: 4 },
  name: TEXTS.name,
  listItem: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  listItemText: { ...TEXTS.detail, ...FILLS_ROW },
  swap: { alignItems: 'center', height: 30, justifyContent: 'center', width: 30 },
  bottom: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 36 },
  price: TEXTS.name,
  space: { flex: 1 },
  fixedQuantity: {
    ...TEXTS.label,
    borderColor: CONTROL_GRAY,
    borderRadius: 16,
    borderWidth: 1,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
});
