import { getSlItemFormattedQuantity, getSlItemIds } from '../carts/cartItems';
import type { ComparedCartEdge, ComparedItemEdge } from '../carts/catalog/cartsCatalog';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { isToBuy } from '../shoppingList/listItems';
import { compareTexts } from './cartSections';

export const byId = (one: { node: { id: string } }, other: { node: { id: string } }) =>
  compareTexts(one.node.id, other.node.id);

export type ComparedItem = {
  id: string;
  slItem: ShoppingListItemEdge;
  /** All list items that are bought together with it. */
  boughtFor: readonly ShoppingListItemEdge[];
  /** The cart item of each cart, in the carts' order; undefined where the store has no product. */
  lines: (ComparedItemEdge | undefined)[];
};

/** Basil and dried basil are rows of their own, as on the list. */
const foodOf = ({ node: { group, coreIngredient, title } }: ShoppingListItemEdge) =>
  group?.id ?? coreIngredient?.id ?? title;

/** The carts contain only the ids of the list items. */
type ListItems = ReadonlyMap<string, ShoppingListItemEdge>;

const listItemsOf = (line: ComparedItemEdge, listItems: ListItems) =>
  getSlItemIds(line).flatMap(id => listItems.get(id) ?? []);

function linesByFood({ node }: ComparedCartEdge, listItems: ListItems) {
  const lines = new Map<string | null, ComparedItemEdge>();
  for (const line of node.shoppingcartitemSet.edges) {
    for (const item of listItemsOf(line, listItems)) {
      const food = foodOf(item);
      if (!lines.has(food)) lines.set(food, line);
    }
  }
  return lines;
}

/** Returns each food that is still to buy, with the cart item of every cart. */
export function compareCarts(
  carts: readonly ComparedCartEdge[],
  slItems: readonly ShoppingListItemEdge[],
): ComparedItem[] {
  const listItems = new Map(slItems.map(item => [item.node.id, item]));
  const linesOfCarts = carts.map(cart => linesByFood(cart, listItems));
  const groups = new Set<string>();
  const isFirstOfItsGroup = ({ node }: ShoppingListItemEdge) => {
    const group = node.group?.id;
    if (!group) return true;
    if (groups.has(group)) return false;
    groups.add(group);
    return true;
  };
  return slItems
    .filter(isToBuy)
    .toSorted(byId)
    .filter(isFirstOfItsGroup)
    .map(slItem => {
      const lines = linesOfCarts.map(ofCart => ofCart.get(foodOf(slItem)));
      const offered = lines.find(Boolean);
      const boughtFor = offered ? listItemsOf(offered, listItems) : [];
      return { id: slItem.node.id, slItem, boughtFor, lines };
    });
}

/** Returns how much of the food is wanted, such as "1 pound". */
export function amountOf({ boughtFor, lines }: ComparedItem) {
  const product = lines.find(Boolean)?.node.product;
  return getSlItemFormattedQuantity({
    node: { product, shoppingCartItemShoppingListItems: { edges: boughtFor } },
  }).replace(' - ', '');
}
