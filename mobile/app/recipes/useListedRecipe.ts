import { useShoppingList } from '../shoppingList/catalog/useShoppingList';

/**
 * Returns how much of a recipe is on the shopping list: its scale, and the ids of its lines there.
 */
export function useListedRecipe(recipeId: string) {
  const list = useShoppingList('cache-only').data?.shoppingList;
  const listed = list?.shoppinglistrecipeSet.edges.find(({ node }) => node.recipe.id === recipeId);
  if (!list || !listed) return undefined;
  const lineIds = list.shoppinglistitemSet.edges.flatMap(({ node }) =>
    node.onTheList && node.recipeIngredient?.recipe.id === recipeId ? node.recipeIngredient.id : [],
  );
  return { scaleFactor: listed.node.scaleFactor, lineIds: new Set(lineIds) };
}
