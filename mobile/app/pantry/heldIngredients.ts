import type { ResultOf } from '../core/graphql/graphql';
import type { RootState } from '../core/store/state';
import type { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from './catalog/ingredientsCatalog';

export type HeldIngredientEdge = ResultOf<
  typeof HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY
>['householdPurchasesForAllCoreIngredients']['edges'][number];

/** What the household has, by the core ingredient's id. */
export type HeldIngredients = Readonly<Record<string, HeldIngredientEdge | undefined>>;

/** Nothing while that was never loaded. The store keeps the edges whole, as the query answers them. */
export const getHeldIngredients = ({ household }: RootState) =>
  household.hash === null
    ? undefined
    : (household.householdCoreIngredientsById as unknown as HeldIngredients);
