import { getSlItemKeys } from '../carts/cartItems';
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

/** Returns each food that is still to buy, with the cart item of every cart. */
export function compareCarts(
  carts: readonly FullCartEdge[],
  slItems: readonly ShoppingListItemEdge[],
): ComparedItem[] {
  const linesByKey = carts.map(({ node }) => linesOf(node.shoppingcartitemSet.edges));
  const foods = new Set<string>();
  const isFirstOfItsFood = ({ node }: ShoppingListItemEdge) => {
    const food = node.group?.coreIngredient?.id;
    if (!food) return true;
    if (foods.has(food)) return false;
    foods.add(food);
    return true;
  };
  return slItems
    .filter(({ node }) => node.onTheList && !node.completed)
    .toSorted(byId)
    .filter(isFirstOfItsFood)
    .map(slItem => {
      const { id, group, coreIngredient, title } = slItem.node;
      const key = group?.coreIngredient?.id ?? coreIngredient?.id ?? title;
      return { id, slItem, lines: linesByKey.map(lines => lines.get(key)) };
    });
}
