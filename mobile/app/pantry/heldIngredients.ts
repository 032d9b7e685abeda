import type { RootState } from '../core/store/state';
import type { HouseholdCoreIngredientEdge } from '../products/catalog/ingredientsCatalog';

/** The household's purchases by core ingredient id. */
export type HeldIngredients = Readonly<Record<string, HouseholdCoreIngredientEdge | undefined>>;

/**
 * Returns undefined until they have been loaded once. The store contains the edges exactly as the
 * query returns them.
 */
export const getHeldIngredients = ({ household }: RootState) =>
  household.hash === null
    ? undefined
    : (household.householdCoreIngredientsById as unknown as HeldIngredients);
