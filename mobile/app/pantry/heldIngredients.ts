import type { RootState } from '../core/store/state';
import type { HouseholdCoreIngredientEdge } from '../products/catalog/ingredientsCatalog';

/** What the household has, by the core ingredient's id. */
export type HeldIngredients = Readonly<Record<string, HouseholdCoreIngredientEdge | undefined>>;

/** Returns nothing until they have been loaded once. The store keeps the edges whole, as the query returns them. */
export const getHeldIngredients = ({ household }: RootState) =>
  household.hash === null
    ? undefined
    : (household.householdCoreIngredientsById as unknown as HeldIngredients);
