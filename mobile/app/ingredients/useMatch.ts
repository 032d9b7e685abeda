import { useState } from 'react';
import { useSelector } from 'react-redux';
import { updatedHouseholdCoreIngredients } from '../core/actions/pantryActions';
import { changeOfRecords } from '../core/data/change';
import { client } from '../core/data/client';
import { request, send } from '../core/data/send';
import { appStore } from '../core/store/appStore';
import type { RootState } from '../core/store/state';
import { expectSuccess, Refusal, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import type { Maybe } from '../core/utils/maybe';
import { getHeldIngredients } from '../pantry/heldIngredients';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  SET_PREFERRED_PRODUCT_MUTATION,
} from '../products/catalog/ingredientsCatalog';
import { refreshHouseholdCoreIngredients } from '../products/catalog/useIngredients';
import { isConsumed } from '../products/purchaseRecord';
import type { HeldIngredient, HeldIngredientEdge, MatchedPurchase, RecipeLine } from './recipeLine';

const EXACT = 1;
/** What a household may choose although it doesn't count as a replacement. */
const CUSTOM = 5;

type Match = Pick<HeldIngredient, 'purchase' | 'substitutionLevel'>;

function writeMatch(heldIngredientId: string, { purchase, substitutionLevel }: Match) {
  changeOfRecords([`HouseholdCoreIngredientWithPurchaseNode:${heldIngredientId}`], {
    purchase,
    ...(substitutionLevel && { substitutionLevel, isSubstitute: substitutionLevel > EXACT }),
  }).store();
  const list = client.readQuery({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY });
  if (list) appStore.dispatch(updatedHouseholdCoreIngredients(list));
}

/**
 * Shows the chosen purchase in all recipes with the ingredient before it is saved. Returns the
 * function that reverts this.
 */
function showMatch({ id, ingredient }: HeldIngredient, chosen: MatchedPurchase) {
  const held = getHeldIngredients(appStore.getState())?.[ingredient?.id ?? '']?.node;
  if (!id || !held || !chosen.id) return undefined;
  const substitutionLevel = chosen.matchedSubstitutionLevel ?? CUSTOM;
  writeMatch(id, { purchase: chosen, substitutionLevel });
  return () => writeMatch(id, held);
}

type Matched = {
  recipeIngredient: { node: RecipeLine };
  householdIngredient?: Maybe<HeldIngredientEdge>;
  purchase?: Maybe<MatchedPurchase>;
};

/**
 * Returns the purchase that the household uses for an ingredient, and a function that replaces it
 * in all recipes.
 */
export function useMatch({ recipeIngredient, householdIngredient, purchase: known }: Matched) {
  const [purchase, setPurchase] = useState(known ?? undefined);
  const ingredientId = householdIngredient?.node?.ingredient?.id;
  const match = useSelector(
    (state: RootState) => getHeldIngredients(state)?.[ingredientId ?? '']?.node,
  );
  const [followed, setFollowed] = useState<typeof match>();
  // Another member of the household has chosen a different purchase, or the back end knows better
  // how similar this one is.
  const isNew =
    match?.purchase?.id !== followed?.purchase?.id ||
    match?.substitutionLevel !== followed?.substitutionLevel;
  if (match && isNew) {
    setFollowed(match);
    setPurchase({
      ...match.purchase,
      matchedSubstitutionLevel: match.substitutionLevel,
      isMatchSubstitute: match.isSubstitute,
    });
  }
  const held = householdIngredient?.node;
  const coreIngredientId = held?.ingredient?.id ?? recipeIngredient.node.coreIngredient?.id ?? '';

  /** Resolves to false after a connection error, so that the user can try again. */
  const swap = async (chosen: MatchedPurchase) => {
    // Used-up food can be chosen for the next time that somebody buys it.
    const isUsedUp = isConsumed(chosen);
    if (!isUsedUp) setPurchase(chosen);
    const takeBack = held && !isUsedUp ? showMatch(held, chosen) : undefined;
    try {
      const answer = await request(SET_PREFERRED_PRODUCT_MUTATION, {
        coreIngredientId,
        preferredProductId: chosen.product?.id,
      });
      expectSuccess(answer);
      refreshHouseholdCoreIngredients();
      if (isUsedUp) {
        const name = chosen.product?.productName;
        ToastService.showToastInModal(
          `${name} is used up. Recipes will use it when you have more.`,
        );
      }
      return true;
    } catch (error) {
      setPurchase(purchase);
      takeBack?.();
      showFailure(error);
      return error instanceof Refusal;
    }
  };

  /** Takes back what only the household counts as a replacement. */
  const removeChoice = async () => {
    const answer = await send(SET_PREFERRED_PRODUCT_MUTATION, { coreIngredientId });
    if (!answer) return;
    await refreshHouseholdCoreIngredients();
    if (!getHeldIngredients(appStore.getState())?.[coreIngredientId]) setPurchase(undefined);
  };
  const isOwnChoice = purchase?.matchedSubstitutionLevel === CUSTOM;
  return { purchase, swap, removeChoice: isOwnChoice ? removeChoice : undefined };
}
