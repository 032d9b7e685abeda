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
  coreIngredientIdList: readonly string[];
  shoppingcartitemSet: { totalCount: number; edges: readonly Line[] };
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
  return { ...item, quantity: amount.now, quantityInGramsOrMl };
}

const itemsOf = ({ node }: Line) => node.shoppingCartItemShoppingListItems.edges;

/** Returns the cart item after the changes, or nothing if the list no longer has what it is for. */
function lineAfter<Each extends Line>(line: Each, changes: Changes): Each | undefined {
  const { gone, amounts, ofCartItems } = changes;
  const items = itemsOf(line);
  const isOnList = ({ node }: { node: Item }) => !gone.has(node.id);
  const own = ofCartItems.filter(({ itemId }) => itemId === line.node.id);
  const isSame = items.every(item => isOnList(item) && !amounts.has(item.node.id));
  // Nearly all of them stay as they are, and a long list has hundreds.
  if (isSame && items.length > 0 && own.length === 0) return line;
  const wanted = items.filter(isOnList).map(({ node }) => node);
  if (wanted.length === 0) return undefined;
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
  return { ...line, node: Object.assign(node, ...own.map(made => CART_ITEM.fields?.(made))) };
}

const priceOf = (line?: Line) => (line?.node.inTheCart && line.node.price) || 0;

type Difference = {
  lines: number;
  price: number;
  foodIds: ReadonlySet<string>;
};

/** Returns the cart after the changes, and what they mean for the card of its store. */
function cartAfter<Each extends Cart>(cart: Each, changes: Changes): [Each, Difference?] {
  const edges: Line[] = [];
  const takenOut: Line[] = [];
  let price = 0;
  let isSame = true;
  for (const before of cart.shoppingcartitemSet.edges) {
    const after = lineAfter(before, changes);
    if (after) edges.push(after);
    if (after === before) continue;
    isSame = false;
    price += priceOf(after) - priceOf(before);
    if (!after?.node.inTheCart) takenOut.push(before);
  }
  if (isSame) return [cart];
  const foodIds = new Set(
    takenOut.flatMap(line => itemsOf(line).flatMap(({ node }) => node.coreIngredient?.id ?? [])),
  );
  const lines = edges.length - cart.shoppingcartitemSet.edges.length;
  const difference = { lines, price, foodIds };
  const totalPrice = roundToHundredths(edges.reduce((sum, line) => sum + priceOf(line), 0));
  const card = cardAfter(cart, difference);
  const shoppingcartitemSet = { ...card.shoppingcartitemSet, edges };
  return [{ ...card, totalPrice, shoppingcartitemSet }, difference];
}

type Card = Pick<Cart, 'totalPrice' | 'coreIngredientIdList'> & {
  shoppingcartitemSet: { totalCount: number };
};

const cardAfter = <Each extends Card>(card: Each, { lines, price, foodIds }: Difference): Each => ({
  ...card,
  totalPrice: Math.max(roundToHundredths(card.totalPrice + price), 0),
  coreIngredientIdList: card.coreIngredientIdList.filter(id => !foodIds.has(id)),
  shoppingcartitemSet: {
    ...card.shoppingcartitemSet,
    totalCount: card.shoppingcartitemSet.totalCount + lines,
  },
});

defineConsequences(changesOf => {
  const listChanges = changesOf(LIST_CHANGE);
  const changes: Changes = {
    gone: idsOfGone(listChanges),
    amounts: changedAmounts(listChanges),
    ofCartItems: changesOf(CART_ITEM),
  };
  const { gone, amounts, ofCartItems } = changes;
  if (gone.size + amounts.size + ofCartItems.length === 0) return [];

  // The cards of the stores have no products. Recipes read all carts, and one is read when it opens.
  const known = [
    ...answersBefore(CARTS_DETAILS_QUERY).flatMap(({ edges }) => edges.map(({ node }) => node)),
    ...answersBefore(CART_QUERY),
  ];
  const cartsById = new Map(known.map(cart => [cart.id, cart]));
  return [
    changeOfList(CART_QUERY, cart => cartAfter(cart, changes)[0]),
    changeOfList(CARTS_DETAILS_QUERY, ({ edges, ...carts }) => ({
      ...carts,
      edges: edges.map(({ node }) => ({ node: cartAfter(node, changes)[0] })),
    })),
    changeOfList(CARTS_QUERY, ({ edges, ...carts }) => ({
      ...carts,
      edges: edges.map(card => {
        const cart = cartsById.get(card.node.id);
        const difference = cart && cartAfter(cart, changes)[1];
        return difference ? { node: cardAfter(card.node, difference) } : card;
      }),
    })),
  ];
});
