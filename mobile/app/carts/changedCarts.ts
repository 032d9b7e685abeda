import { changeOfList, defineConsequences } from '../core/data/change';
import { answersBefore } from '../core/data/read';
import { roundToHundredths } from '../core/utils/units';
import { SHOPPING_LIST_QUERY } from '../shoppingList/catalog/shoppingListCatalog';
import { LIST_CHANGE } from '../shoppingList/changes/listChange';
import type { ListChange } from '../shoppingList/changes/listChangeTypes';
import { CART_ITEM, type CartItemChange } from './cartItemChanges';
import { CART_QUERY, CARTS_DETAILS_QUERY, CARTS_QUERY } from './catalog/cartsCatalog';

// The back end computes the carts from the shopping list. Until it has done so again, they follow
// the list as far as the device knows their products and prices.

type Item = {
  id: string;
  product: { id: string } | null;
  coreIngredient?: { id: string } | null;
  quantityInGramsOrMl?: number | null;
};

type Line = {
  node: {
    id: string;
    quantity: number | null;
    price: number | null;
    inTheCart: boolean;
    product: { id: string } | null;
    shoppingCartItemShoppingListItems: { edges: readonly { node: Item }[] };
  };
};

type Cart = {
  id: string;
  totalPrice: number;
  missingItemIds: readonly string[];
  missingItemsCount: number;
  coreIngredientIdList: readonly string[];
  shoppingcartitemSet: { edges: readonly Line[] };
};

/** How much of an item the list had, and has now. */
type Amounts = ReadonlyMap<string, { before: number; now: number }>;

type Changes = {
  /** The ids of the items that nobody needs to buy any more. */
  gone: ReadonlySet<string>;
  amounts: Amounts;
  ofCartItems: readonly CartItemChange[];
};

function idsOfGone(changes: readonly ListChange[]) {
  const gone = new Set<string>();
  for (const change of changes) {
    const { kind, itemIds } = change;
    const isGone =
      ['buy', 'endTrip', 'remove', 'removeRecipe'].includes(kind) ||
      (kind === 'tick' && change.isTicked) ||
      (kind === 'put' && !change.isWanted);
    if (isGone) for (const id of itemIds) gone.add(id);
    else if (kind === 'tick' || kind === 'put') for (const id of itemIds) gone.delete(id);
  }
  return gone;
}

function changedAmounts(changes: readonly ListChange[]): Amounts {
  const chosen = new Map<string, number>();
  for (const change of changes) {
    if (change.kind !== 'edit' || !change.edit.quantity) continue;
    for (const id of change.itemIds) chosen.set(id, change.edit.quantity);
  }
  if (chosen.size === 0) return new Map();
  const items = answersBefore(SHOPPING_LIST_QUERY).flatMap(list => list.shoppinglistitemSet.edges);
  return new Map(
    items.flatMap(({ node: { id, quantity } }) => {
      const now = chosen.get(id);
      return now ? [[id, { before: quantity ?? 1, now }]] : [];
    }),
  );
}

/** If the list names the product, the cart has as many packages of it. */
function packagesOf({ quantity, product }: Line['node'], items: readonly Item[], amounts: Amounts) {
  const amount = amounts.get(items[0].id);
  const isNamed = items.length === 1 && items[0].product?.id === product?.id;
  return amount && isNamed && amount.before === quantity ? amount.now : quantity;
}

function itemAfter<Each extends Item>(item: Each, amounts: Amounts): Each {
  const amount = amounts.get(item.id);
  if (!amount || !item.quantityInGramsOrMl) return item;
  const quantityInGramsOrMl = (item.quantityInGramsOrMl * amount.now) / amount.before;
  return { ...item, quantityInGramsOrMl };
}

/** Returns the cart item after the changes, or nothing if the list no longer has what it is for. */
function lineAfter(line: Line, { gone, amounts, ofCartItems }: Changes): Line[] {
  const items = line.node.shoppingCartItemShoppingListItems.edges.map(({ node }) => node);
  const wanted = items.filter(({ id }) => !gone.has(id));
  if (wanted.length === 0) return [];
  const own = ofCartItems.filter(({ itemId }) => itemId === line.node.id);
  const isSame = wanted.length === items.length && !wanted.some(({ id }) => amounts.has(id));
  if (isSame && own.length === 0) return [line];
  const packages = packagesOf(line.node, wanted, amounts);
  const { price, quantity } = line.node;
  const node = {
    ...line.node,
    quantity: packages,
    price: price && roundToHundredths((price / (quantity || 1)) * (packages || 1)),
    shoppingCartItemShoppingListItems: {
      edges: wanted.map(item => ({ node: itemAfter(item, amounts) })),
    },
  };
  return [{ node: Object.assign(node, ...own.map(made => CART_ITEM.fields?.(made))) }];
}

const totalOf = (lines: readonly Line[]) =>
  roundToHundredths(
    lines.reduce((sum, { node }) => sum + ((node.inTheCart && node.price) || 0), 0),
  );

const foodsIn = (lines: readonly Line[]) =>
  new Set(
    lines.flatMap(({ node }) =>
      node.inTheCart
        ? node.shoppingCartItemShoppingListItems.edges.map(item => item.node.coreIngredient?.id)
        : [],
    ),
  );

/** Returns the ids of the foods that were in the cart and no longer are. */
function foodsTakenOut(before: readonly Line[], after: readonly Line[]) {
  const left = foodsIn(after);
  return new Set([...foodsIn(before)].filter(id => !left.has(id)));
}

function cartAfter<Each extends Cart>(cart: Each, changes: Changes): Each {
  const before = cart.shoppingcartitemSet.edges;
  const edges = before.flatMap(line => lineAfter(line, changes));
  const missingItemIds = cart.missingItemIds.filter(id => !changes.gone.has(id));
  const fewerMissing = cart.missingItemIds.length - missingItemIds.length;
  const isSame = edges.length === before.length && edges.every((line, at) => line === before[at]);
  if (isSame && fewerMissing === 0) return cart;
  const takenOut = foodsTakenOut(before, edges);
  return {
    ...cart,
    totalPrice: totalOf(edges),
    missingItemIds,
    missingItemsCount: Math.max(cart.missingItemsCount - fewerMissing, 0),
    coreIngredientIdList: cart.coreIngredientIdList.filter(id => !takenOut.has(id)),
    shoppingcartitemSet: { ...cart.shoppingcartitemSet, edges },
  };
}

defineConsequences(changesOf => {
  const listChanges = changesOf(LIST_CHANGE);
  const changes: Changes = {
    gone: idsOfGone(listChanges),
    amounts: changedAmounts(listChanges),
    ofCartItems: changesOf(CART_ITEM),
  };
  const { gone, amounts, ofCartItems } = changes;
  if (gone.size + amounts.size + ofCartItems.length === 0) return [];

  // The cards of the stores have no products. Those may have been read earlier than the cards.
  type Difference = { price: number; missing: number; takenOut: ReadonlySet<string | undefined> };
  const differences = new Map<string, Difference>();
  const noteDifference = (cart: Cart | null) => {
    if (!cart) return;
    const after = cartAfter(cart, changes);
    // Of the two answers about it, the latter counts.
    differences.delete(cart.id);
    if (after === cart) return;
    const [before, now] = [cart, after].map(({ shoppingcartitemSet }) => shoppingcartitemSet.edges);
    differences.set(cart.id, {
      price: after.totalPrice - totalOf(before),
      missing: after.missingItemsCount - cart.missingItemsCount,
      takenOut: foodsTakenOut(before, now),
    });
  };
  for (const { edges } of answersBefore(CARTS_DETAILS_QUERY)) {
    for (const { node } of edges) noteDifference(node);
  }
  // A cart that was opened is read more often than the comparison.
  for (const cart of answersBefore(CART_QUERY)) noteDifference(cart);

  return [
    changeOfList(CART_QUERY, cart => cartAfter(cart, changes)),
    changeOfList(CARTS_DETAILS_QUERY, ({ edges, ...carts }) => ({
      ...carts,
      edges: edges.map(({ node }) => ({ node: cartAfter(node, changes) })),
    })),
    changeOfList(CARTS_QUERY, ({ edges, ...carts }) => ({
      ...carts,
      edges: edges.map(card => {
        const { totalPrice, missingItemsCount, coreIngredientIdList } = card.node;
        const difference = differences.get(card.node.id);
        if (!difference) return card;
        const price = roundToHundredths(totalPrice + difference.price);
        const missing = missingItemsCount + difference.missing;
        const node = {
          ...card.node,
          totalPrice: Math.max(price, 0),
          missingItemsCount: Math.max(missing, 0),
          coreIngredientIdList: coreIngredientIdList.filter(id => !difference.takenOut.has(id)),
        };
        return { node };
      }),
    })),
  ];
});
