import { getSlItemIds, getSlItemKeys } from '../carts/cartItems';
import type { FullCartEdge, ShoppingCartItemEdge } from '../carts/catalog/cartsCatalog';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { compareTexts } from './cartSections';

export const byId = (one: { node: { id: string } }, other: { node: { id: string } }) =>
  compareTexts(one.node.id, other.node.id);

export type ComparedItem = {
  id: string;
  slItem: ShoppingListItemEdge;
  /** The cart item of each cart, in the carts' order; undefined where the store has no product. */
  lines: (ShoppingCartItemEdge | undefined)[];
};

function linesOf(lines: readonly ShoppingCartItemEdge[]) {
  const byKey = new Map<string, ShoppingCartItemEdge>();
  for (const line of lines) {
    for (const key of getSlItemKeys(line)) if (!byKey.has(key)) byKey.set(key, line);
  }
  return byKey;
}

/** The list items that were on the list when the cart was read. */
const itemsKnownTo = ({ node }: FullCartEdge) => [
  ...node.missingItemIds,
  ...node.shoppingcartitemSet.edges.flatMap(getSlItemIds),
];

/**
 * Returns each food that is still to buy, with the cart item of every cart. What was added to the
 * list since the carts were read isn't compared yet.
 */
export function compareCarts(
  carts: readonly FullCartEdge[],
  slItems: readonly ShoppingListItemEdge[],
): ComparedItem[] {
  const linesByKey = carts.map(({ node }) => linesOf(node.shoppingcartitemSet.edges));
  const knownIds = new Set(carts.flatMap(itemsKnownTo));
  const foods = new Set<string>();
  const isFirstOfItsFood = ({ node }: ShoppingListItemEdge) => {
    const food = node.group?.coreIngredient?.id;
    if (!food) return true;
    if (foods.has(food)) return false;
    foods.add(food);
    return true;
  };
  return slItems
    .filter(({ node }) => node.onTheList && !node.completed && knownIds.has(node.id))
    .toSorted(byId)
    .filter(isFirstOfItsFood)
    .map(slItem => {
      const { id, group, coreIngredient, title } = slItem.node;
      const key = group?.coreIngredient?.id ?? coreIngredient?.id ?? title;
      return { id, slItem, lines: linesByKey.map(lines => lines.get(key)) };
    });
}
