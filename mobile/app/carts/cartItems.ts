import type { Maybe } from '../core/utils/maybe';
import { toSizeText } from '../core/utils/productSize';
import { capitalize } from '../core/utils/text';
import { type ConvertedQuantity, convertQuantityInGramsOrMl } from '../core/utils/units';
import { getPieces, gramsOrMlOf, type Wish, withoutBag } from '../shoppingList/wantedAmount';

type Unit = { name?: Maybe<string>; unitType?: Maybe<string> };

type CartProduct = {
  id: string;
  default?: Maybe<boolean>;
  quantityInGramsOrMl?: Maybe<number>;
  defaultUnit?: Maybe<Unit>;
};

/** A list item that is covered by a cart item. */
type LinkedSlItem = Wish & {
  title?: Maybe<string>;
  group?: Maybe<{ coreIngredient?: Maybe<{ name?: Maybe<string> }> }>;
  product?: Maybe<{ id: string; default?: Maybe<boolean> }>;
};

export type CartItemEdge<Item extends LinkedSlItem = LinkedSlItem> = {
  node: {
    swapped?: Maybe<boolean>;
    price?: Maybe<number>;
    quantity?: Maybe<number>;
    product?: Maybe<CartProduct>;
    shoppingCartItemShoppingListItems?: Maybe<{ edges: readonly { node: Item }[] }>;
  };
};

const getLinkedSlItems = <Item extends LinkedSlItem>(cartItem: Maybe<CartItemEdge<Item>>) =>
  (cartItem?.node.shoppingCartItemShoppingListItems?.edges ?? []).map(({ node }) => node);

/** The ids of the list items that a cart item is bought for. */
export const getSlItemIds = (cartItem: CartItemEdge<LinkedSlItem & { id: string }>) =>
  getLinkedSlItems(cartItem).map(({ id }) => id);

/**
 * Returns the cart item that is bought for one of these list items. Sheets find it this way,
 * because its own id changes when wishes for the same product come together or part.
 */
export const findCartItem = <Edge extends CartItemEdge<LinkedSlItem & { id: string }>>(
  cartItems: readonly Edge[] | undefined,
  slItemIds: readonly string[],
) => cartItems?.find(cartItem => getSlItemIds(cartItem).some(id => slItemIds.includes(id)));

/**
 * Typed texts such as "diet coke" have no ingredient of their own, but are measured like the
 * product.
 */
function getSlItemsUnitType(cartItem: CartItemEdge) {
  const defaultUnit = getLinkedSlItems(cartItem)[0]?.coreIngredient?.defaultUnit;
  return (defaultUnit ?? cartItem.node.product?.defaultUnit)?.unitType ?? 'MASS';
}

/** Returns how much the list needs of a cart item: " - 6" for eggs, " - 2 lbs" for flour. */
export function getSlItemFormattedQuantity(cartItem: Maybe<CartItemEdge>) {
  const items = getLinkedSlItems(cartItem).map(withoutBag);
  const gramsOrMl = gramsOrMlOf(items);
  if (!cartItem || !gramsOrMl) return '';
  const size = convertQuantityInGramsOrMl(gramsOrMl, undefined, getSlItemsUnitType(cartItem));
  const amount = getPieces(items) ?? (size && `${size.value} ${size.unit}`);
  return amount ? ` - ${amount}` : '';
}

/** Returns what the cart item is bought for: "Milk, whole milk". */
export function getSlItemName(cartItem: CartItemEdge) {
  const names = getLinkedSlItems(cartItem).map(
    ({ group, title }) => group?.coreIngredient?.name ?? title,
  );
  return capitalize([...new Set(names)].filter(Boolean).join(', '));
}

type WithPackageSize = { productWeight?: string; pricePerUnit?: string };

/** Adds the package's size and, if possible, the price per ounce or fluid ounce. */
export function withSlItemUnits<Item extends object>(
  size: Maybe<ConvertedQuantity>,
  item: Item,
  price: Maybe<number>,
): Item & WithPackageSize {
  if (!size?.value) return item;
  const productWeight = toSizeText(size);
  const perUnit = (price ?? Number.NaN) / Number(size.value);
  return Number.isFinite(perUnit)
    ? { ...item, productWeight, pricePerUnit: `$${perUnit.toFixed(2)}/${size.unit}` }
    : { ...item, productWeight };
}

export const withSlItemUnitForCartItems = <Edge extends CartItemEdge>(cartItems: readonly Edge[]) =>
  cartItems.map((cartItem): Edge & WithPackageSize => {
    const { product, price, quantity } = cartItem.node;
    if (!product) return cartItem;
    const { quantityInGramsOrMl, defaultUnit } = product;
    // Heavy packages stay in ounces too, so that the prices can be compared.
    const size = convertQuantityInGramsOrMl(
      quantityInGramsOrMl,
      defaultUnit?.name,
      defaultUnit?.unitType,
      true,
    );
    return withSlItemUnits(size, cartItem, price == null ? price : price / (quantity ?? 0));
  });

/** Returns the product on the shopping list if the cart contains a different one instead. */
export function getSubstitutedProduct<Item extends LinkedSlItem>(
  cartItem: CartItemEdge<Item>,
): Item['product'] {
  const { swapped, product } = cartItem.node;
  if (swapped || !product) return undefined;
  const wanted = getLinkedSlItems(cartItem).flatMap(item => item.product ?? []);
  if (wanted.some(({ id }) => id === product.id)) return undefined;
  return wanted[0]?.default ? undefined : wanted[0];
}
