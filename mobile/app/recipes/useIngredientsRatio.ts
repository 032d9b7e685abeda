import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '../core/store/state';
import type { Maybe } from '../core/utils/maybe';
import { getShoppingState } from '../shoppingList/shoppingState';

type CountedRecipe = {
  coreIngredientIdList?: Maybe<readonly Maybe<string>[]>;
  ingredientCount?: Maybe<number>;
};

type RecipeIngredientsRatio = {
  /** Some ingredients are missing, so both numbers are shown. */
  renderRatio: boolean;
  /** The number of ingredients in the pantry or in the preferred store's cart. */
  availableIngredients: number;
  /**
   * The number of ingredients in the preferred store's cart, whether or not the pantry has them
   * too. One that the recipe lists twice counts once.
   */
  cartIngredients: number;
};

const getIngredientsById = ({ household }: RootState) => household.householdCoreIngredientsById;

/**
 * Counts the ingredients of a recipe that the household has. It uses only data that have loaded
 * already.
 */
export function useRecipeIngredientsRatio(recipe: Maybe<CountedRecipe>): RecipeIngredientsRatio {
  const held = useSelector(getIngredientsById);
  const inCart = useSelector(getShoppingState).defaultCartIngredientIds;
  const ids = recipe?.coreIngredientIdList;
  const ingredientCount = recipe?.ingredientCount ?? 0;

  return useMemo(() => {
    const known = (ids ?? []).filter(id => id != null);
    const availableIngredients = known.filter(id => held[id] || inCart[id]).length;
    return {
      availableIngredients,
      cartIngredients: new Set(known.filter(id => inCart[id])).size,
      renderRatio: availableIngredients !== ingredientCount,
    };
  }, [ids, ingredientCount, held, inCart]);
}
