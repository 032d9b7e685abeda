import { useSelector } from 'react-redux';
import type { ShoppingListRecipeEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { getShoppingState } from '../shoppingList/shoppingState';

/** Returns the recipe that the screen shows instead of the list, as long as it is on the list. */
export function useSelectedRecipe(recipes: readonly ShoppingListRecipeEdge[] = []) {
  const { selectedRecipe } = useSelector(getShoppingState);
  return recipes.find(({ node }) => node.id === selectedRecipe?.slRecipeId);
}
