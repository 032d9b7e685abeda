import { updatedHouseholdCoreIngredients } from '../core/actions/pantryActions';
import { client } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { expectSuccess, Refusal, showFailure } from '../core/toast/failures';
import type { Maybe } from '../core/utils/maybe';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../pantry/catalog/ingredientsCatalog';
import { useSetPreferredProduct } from '../pantry/catalog/withIngredients';
import type { HeldIngredient, HeldIngredientEdge, MatchedPurchase, RecipeLine } from './recipeLine';

const EXACT = 1;

/** Every recipe that uses the ingredient shows the chosen purchase before it is saved. */
function showMatch({ id, purchase: replaced }: HeldIngredient, chosen: MatchedPurchase) {
  if (!id || !replaced || !chosen.id) return;
  const { id: purchaseId, matchedSubstitutionLevel: level } = chosen;
  client.cache.modify({
    id: `HouseholdCoreIngredientWithPurchaseNode:${id}`,
    fields: {
      purchase: (_, { toReference }) =>
        toReference({ __typename: 'PurchaseNode', id: purchaseId }) as never,
      substitutionLevel: known => level ?? known,
      isSubstitute: known => (level ? level > EXACT : known),
    },
  });
  const list = client.readQuery({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY });
  if (list) appStore.dispatch(updatedHouseholdCoreIngredients(list));
}

type Swapped = {
  recipeIngredient: { node: RecipeLine };
  householdIngredient?: Maybe<HeldIngredientEdge>;
};

/**
 * Makes a purchase the one that the household takes for an ingredient, in this recipe and in all
 * others. Returns whether it was saved, refused, or lost because of the network.
 */
export function useSwapMatch({ recipeIngredient, householdIngredient }: Swapped) {
  const setPreferredProduct = useSetPreferredProduct();
  const held = householdIngredient?.node;
  return async (chosen: MatchedPurchase): Promise<'saved' | 'refused' | 'unheard'> => {
    try {
      if (held) showMatch(held, chosen);
    } catch (error) {
      logError(error);
    }
    try {
      const { data } = await setPreferredProduct({
        coreIngredientId: held?.ingredient?.id ?? recipeIngredient.node.coreIngredient?.id ?? '',
        preferredProductId: chosen.product?.id,
      });
      // The household's matches are read again either way.
      expectSuccess(data?.setPreferredProduct);
      return 'saved';
    } catch (error) {
      showFailure(error);
      return error instanceof Refusal ? 'refused' : 'unheard';
    }
  };
}
