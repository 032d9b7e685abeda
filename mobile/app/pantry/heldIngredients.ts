import { updatedHouseholdCoreIngredients } from '../core/actions/pantryActions';
import { client } from '../core/data/client';
import { appStore } from '../core/store/appStore';
import type { RootState } from '../core/store/state';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  type HouseholdCoreIngredientEdge,
} from '../products/catalog/ingredientsCatalog';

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

let latest: unknown;

/** Copies the household's food into the store, with unsent changes, if these concern it. */
export function updateHeldIngredients() {
  const held = client.readQuery({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY });
  const list = held?.householdPurchasesForAllCoreIngredients;
  if (!held || list === latest) return;
  latest = list;
  appStore.dispatch(updatedHouseholdCoreIngredients(held));
}
