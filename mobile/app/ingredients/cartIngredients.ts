import type { FullCartEdge, ShoppingCartItemEdge } from '../carts/catalog/cartsCatalog';
import type { Maybe } from '../core/utils/maybe';
import type { HeldIngredients } from '../pantry/heldIngredients';

type IngredientEdge = { node: { id: string; coreIngredient?: Maybe<{ id: string }> } };

/** A recipe's ingredient with the product in the cart that covers it. */
export type CartIngredient<Edge extends IngredientEdge> = {
  node: {
    /** The cart item's id. Ingredients that the same product covers share it. */
    id: string;
    cartItem: ShoppingCartItemEdge;
    recipeIngredient: Edge;
  };
};

type Groups<Edge> = {
  availableIngredients: readonly Edge[];
  substitutedIngredients: readonly Edge[];
  missingIngredients: readonly Edge[];
};

/** If two products are for the same food, the later one is used. */
function indexByCoreIngredient(cartItems: readonly ShoppingCartItemEdge[]) {
  const byId = new Map<string, ShoppingCartItemEdge>();
  for (const item of cartItems) {
    const listItems = item.node.shoppingCartItemShoppingListItems.edges.map(({ node }) => node);
    const group = listItems.find(({ group }) => group?.coreIngredient)?.group;
    const foods = [...listItems.map(({ coreIngredient }) => coreIngredient), group?.coreIngredient];
    for (const food of foods) if (food) byId.set(food.id, item);
  }
  return byId;
}

export function getShoppingCartIngredients<Edge extends IngredientEdge>(
  defaultCart: Maybe<FullCartEdge>,
  { availableIngredients, substitutedIngredients, missingIngredients }: Groups<Edge>,
): CartIngredient<Edge>[] {
  const items = defaultCart?.node.shoppingcartitemSet.edges ?? [];
  const byId = indexByCoreIngredient(items.filter(({ node }) => node.inTheCart));
  const lines = [...availableIngredients, ...substitutedIngredients, ...missingIngredients];
  return lines.flatMap(recipeIngredient => {
    const cartItem = byId.get(recipeIngredient.node.coreIngredient?.id ?? '');
    return cartItem ? { node: { id: cartItem.node.id, cartItem, recipeIngredient } } : [];
  });
}

/**
 * Moves the ingredients that the cart covers out of their groups, even if the pantry has them too.
 */
export function getDisplayRecipeCartIngredients<Edge extends IngredientEdge>(
  defaultCart: Maybe<FullCartEdge>,
  groups: Groups<Edge>,
  held: HeldIngredients,
) {
  const cartIngredients = getShoppingCartIngredients(defaultCart, groups);
  const inCart = new Set(cartIngredients.map(({ node }) => node.recipeIngredient.node.id));
  const withoutCart = (lines: readonly Edge[]) => lines.filter(({ node }) => !inCart.has(node.id));
  return {
    cartIngredients,
    availableIngredients: withoutCart(groups.availableIngredients),
    substitutedIngredients: withoutCart(groups.substitutedIngredients),
    missingIngredients: withoutCart(groups.missingIngredients),
    /** By cart item id: the household's own purchases of the same food. */
    cartHouseholdIngredients: Object.fromEntries(
      cartIngredients.flatMap(({ node }) => {
        const entry = held[node.recipeIngredient.node.coreIngredient?.id ?? ''];
        return entry ? [[node.id, entry]] : [];
      }),
    ) as HeldIngredients,
  };
}

/** Finds the cart item for a recipe's ingredient, even if the user has removed it from the cart. */
export const getShoppingCartItemFromIngreident = ({
  shoppingCart,
  recipeIngredient,
}: {
  shoppingCart: Maybe<FullCartEdge['node']>;
  recipeIngredient: { node: { coreIngredient?: Maybe<{ id: string }> } };
}) =>
  indexByCoreIngredient(shoppingCart?.shoppingcartitemSet.edges ?? []).get(
    recipeIngredient.node.coreIngredient?.id ?? '',
  );
