import type { Maybe } from './maybe';
import { capitalize } from './text';
import {
  type ConvertedQuantity,
  convertQuantityInGramsOrMl,
  getIngredientStringForPreferredUnitSystem,
  pluralizeBaseUnit,
  roundToHundredths,
} from './units';

type Unit = { name?: Maybe<string>; unitType?: Maybe<string> };

/** A line of the shopping list, as far as it is read here. */
export type SlItemEdge = {
  node: {
    id: string;
    title?: Maybe<string>;
    completed?: Maybe<boolean>;
    quantity?: Maybe<number>;
    quantityInGramsOrMl?: Maybe<number>;
    unit?: Maybe<Unit & { pluralName?: Maybe<string> }>;
    group?: Maybe<{
      id: string;
      quantityInGramsOrMl?: Maybe<number>;
      coreIngredient?: Maybe<{ name?: Maybe<string> }>;
    }>;
    coreIngredient?: Maybe<{ defaultUnit?: Maybe<Unit> }>;
    category?: Maybe<{ parent?: Maybe<{ name?: Maybe<string> }> }>;
  };
};

/** What the list shows as one row: the items of one core ingredient, or a single item. */
export type SlItemsEntry<Edge extends SlItemEdge = SlItemEdge> = {
  items: Edge[];
  unit: string;
  totalGramsOrMl: number;
  groupName?: Maybe<string>;
};

export type GroupedSlItems<Edge extends SlItemEdge = SlItemEdge> = {
  categoryName: string;
  /** A Map, because an object would put keys that are whole numbers before all others. */
  ingredients: Map<string, SlItemsEntry<Edge>>;
};

/** Adds the items of one category to a record, which is changed in place and returned. */
export function groupSlItems<Edge extends SlItemEdge>(
  edges: readonly Edge[],
  grouped: GroupedSlItems<Edge> = { categoryName: '', ingredients: new Map() },
) {
  for (const edge of edges) {
    const { id, group, coreIngredient, category, quantityInGramsOrMl } = edge.node;
    const key = group?.id ?? `i${id}`;
    const entry = grouped.ingredients.get(key);
    const gramsOrMl = group ? group.quantityInGramsOrMl : quantityInGramsOrMl;
    grouped.categoryName ||= category?.parent?.name ?? '';
    grouped.ingredients.set(key, {
      items: [...(entry?.items ?? []), edge],
      unit: coreIngredient?.defaultUnit?.name ?? entry?.unit ?? '',
      totalGramsOrMl: roundToHundredths(gramsOrMl ?? 0),
      groupName: group?.coreIngredient?.name,
    });
  }
  return grouped;
}

export function getShoppingListItemQuantity({ items, unit, totalGramsOrMl }: SlItemsEntry) {
  const [{ node: item }] = items;
  const { quantity, quantityInGramsOrMl } = item;
  const isSingle = items.length === 1;
  if (isSingle && quantity == null) return '-';
  if (isSingle && !item.unit) return `${quantity}`;

  const unitName = quantity === 1 ? item.unit?.name : item.unit?.pluralName;
  if (!unit || !totalGramsOrMl) return quantity ? `${quantity} ${unitName ?? ''}` : '-';
  if (isSingle) {
    return getIngredientStringForPreferredUnitSystem({
      unitName: unitName || item.unit?.name,
      unitType: item.coreIngredient?.defaultUnit?.unitType || item.unit?.unitType,
      qgml: quantityInGramsOrMl,
      qty: quantity,
    });
  }
  return getIngredientStringForPreferredUnitSystem({
    unitName: pluralizeBaseUnit(unit, totalGramsOrMl),
    unitType: unit === 'gram' ? 'MASS' : 'VOLUME',
    qgml: totalGramsOrMl,
    qty: totalGramsOrMl,
  });
}

type CartProduct = {
  id: string;
  default?: Maybe<boolean>;
  quantityInGramsOrMl?: Maybe<number>;
  defaultUnit?: Maybe<Unit>;
};

/** A line of the list that a cart line fills. */
type LinkedSlItem = {
  title?: Maybe<string>;
  quantityInGramsOrMl?: Maybe<number>;
  group?: Maybe<{ coreIngredient?: Maybe<{ id?: Maybe<string>; name?: Maybe<string> }> }>;
  coreIngredient?: Maybe<{ id?: Maybe<string>; defaultUnit?: Maybe<Unit> }>;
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

export function getSlItemsUnitType(cartItem: CartItemEdge) {
  const defaultUnit = getLinkedSlItems(cartItem)[0]?.coreIngredient?.defaultUnit;
  return defaultUnit ? defaultUnit.unitType : 'MASS';
}

export function getSlItemQuantity(cartItem: CartItemEdge) {
  const gramsOrMl = getLinkedSlItems(cartItem).reduce(
    (sum, item) => sum + (item.quantityInGramsOrMl ?? 0),
    0,
  );
  if (!gramsOrMl) return undefined;
  return convertQuantityInGramsOrMl(gramsOrMl, undefined, getSlItemsUnitType(cartItem));
}

export function getSlItemFormattedQuantity(cartItem: Maybe<CartItemEdge>) {
  const quantity = cartItem && getSlItemQuantity(cartItem);
  return quantity ? ` - ${quantity.value} ${quantity.unit}` : '';
}

export function getSlItemName(cartItem: CartItemEdge) {
  const [item] = getLinkedSlItems(cartItem);
  return capitalize(item?.group?.coreIngredient?.name ?? item?.title ?? '');
}

/** By this a screen finds the cart line that fills a line of the list. */
export function getSlItemCoreIngredientIdOrTitle(cartItem: Maybe<CartItemEdge>) {
  const [item] = getLinkedSlItems(cartItem);
  return item?.group?.coreIngredient?.id ?? item?.coreIngredient?.id ?? item?.title;
}

type WithPackageSize = { productWeight?: string; pricePerUnit?: string };

/** Adds the package's size, and its price per ounce or fluid ounce where there is one. */
export function withSlItemUnits<Item extends object>(
  size: Maybe<ConvertedQuantity>,
  item: Item,
  price: Maybe<number>,
): Item & WithPackageSize {
  if (!size?.value) return item;
  const productWeight = `${size.value} ${size.unit}`;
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
    // Packages are compared by their price, so even heavy ones stay in ounces.
    const size = convertQuantityInGramsOrMl(quantityInGramsOrMl, defaultUnit?.name, null, true);
    return withSlItemUnits(size, cartItem, price == null ? price : price / (quantity ?? 0));
  });

/** The product that the list asked for, when the retailer's cart holds another one instead. */
export function getSubstitutedProduct<Item extends LinkedSlItem>(
  cartItem: CartItemEdge<Item>,
): Item['product'] {
  const { swapped, product } = cartItem.node;
  if (swapped || !product) return undefined;
  const wanted = getLinkedSlItems(cartItem).flatMap(item => item.product ?? []);
  if (wanted.some(({ id }) => id === product.id)) return undefined;
  return wanted[0]?.default ? undefined : wanted[0];
}
