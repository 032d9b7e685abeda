import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  ADD_DISLIKED_INGREDIENTS_MUTATION,
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  QUERY_CORE_INGREDIENTS,
  QUERY_CORE_INGREDIENTS_WITH_CATEGORY,
  SET_PREFERRED_PRODUCT_MUTATION,
  USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY,
} from './ingredientsCatalog';

const useHouseholdCoreIngredients = () => ({
  householdPurchasesForAllCoreIngredientsQuery: useQuery(
    HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  ),
});
export const withHouseholdPurchasesForAllCoreIngredients = withHook(useHouseholdCoreIngredients);

const useSetPreferredProduct = () => ({
  setPreferredProductMutation: useSend(SET_PREFERRED_PRODUCT_MUTATION, () => [
    { query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY },
  ]),
});
export const withSetPreferredProductMutation = withHook(useSetPreferredProduct);

export function useAllIngredients() {
  const { data, loading, error } = useQuery(QUERY_CORE_INGREDIENTS);
  return { allIngredients: data?.allIngredients, loading, error };
}
export type WithAllIngredients = ReturnType<typeof useAllIngredients>;
export const withAllIngredients = withHook(useAllIngredients);

function useAllIngredientsWithCategory() {
  const { data, loading, error } = useQuery(QUERY_CORE_INGREDIENTS_WITH_CATEGORY);
  return { allIngredients: data?.allIngredients, loading, error };
}
export const withAllIngredientsWithCategory = withHook(useAllIngredientsWithCategory);

const useAddDislikedIngredients = () => ({
  addDislikedIngredientsMutation: useSend(ADD_DISLIKED_INGREDIENTS_MUTATION, () => [
    { query: USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY },
  ]),
});
export const withAddDislikedIngredientsMutation = withHook(useAddDislikedIngredients);
