import { UPDATED_HOUSEHOLD_CORE_INGREDIENTS } from '../../actions/actionTypes';
import type {
  CoreIngredientConnection,
  CoreIngredientEdge,
  updatedHouseholdCoreIngredients,
} from '../../actions/pantryActions';

type HouseholdState = {
  householdCoreIngredientsById: Readonly<Record<string, NonNullable<CoreIngredientEdge>>>;
  /** The time of the latest update in milliseconds; null until there was one. */
  hash: number | null;
};

const INITIAL_STATE: HouseholdState = { householdCoreIngredientsById: {}, hash: null };

/**
 * Returns undefined when an edge has no ingredient, since an incomplete index would hide food that
 * the household has.
 */
function indexById({ edges }: CoreIngredientConnection) {
  const byId: Record<string, NonNullable<CoreIngredientEdge>> = {};
  for (const edge of edges ?? []) {
    const id = edge?.node?.ingredient?.id;
    if (!id) return undefined;
    byId[id] = edge;
  }
  return byId;
}

export function household(
  state = INITIAL_STATE,
  action: ReturnType<typeof updatedHouseholdCoreIngredients>,
): HouseholdState {
  if (action.type !== UPDATED_HOUSEHOLD_CORE_INGREDIENTS) return state;
  const connection = action.payload.householdPurchasesForAllCoreIngredients;
  const householdCoreIngredientsById = connection && indexById(connection);
  return householdCoreIngredientsById ? { householdCoreIngredientsById, hash: Date.now() } : state;
}
