import { useSelector } from 'react-redux';
import type { ShoppingListRecipeEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { getShoppingState } from '../shoppingList/shoppingState';

/** The recipe that the user looks at in place of the list, as long as it is on the list. */
export function useSelectedRecipe(recipes: readonly ShoppingListRecipeEdge[] = []) {
  const { selectedRecipe } = useSelector(getShoppingState);
  return recipes.find(({ node }) => node.id === selectedRecipe?.slRecipeId);
}
