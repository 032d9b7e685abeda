import { PROMPT_UPDATE_PANTRY, UPDATED_HOUSEHOLD_CORE_INGREDIENTS } from './actionTypes';

export const promptUpdatePantry = () => ({ type: PROMPT_UPDATE_PANTRY }) as const;

export type CoreIngredientEdge = {
  node?: {
    ingredient?: { id: string } | null;
    isSubstitute?: boolean | null;
    purchase?: { id: string } | null;
  } | null;
} | null;

export type CoreIngredientConnection = { edges?: readonly CoreIngredientEdge[] | null };

export const updatedHouseholdCoreIngredients = (payload: {
  householdPurchasesForAllCoreIngredients?: CoreIngredientConnection | null;
}) => ({ type: UPDATED_HOUSEHOLD_CORE_INGREDIENTS, payload }) as const;
