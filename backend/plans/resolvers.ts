import './kitchenEvents.ts';
import './memberMoves.ts';
import { changeFavorite } from '../core/changes/favorites.ts';
import { changeRow, run } from '../core/database/database.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { idsOf } from '../core/refusals/ids.ts';
import { withEqualLines } from '../shopping/recipeLines.ts';
import { leaveToPeople } from '../shopping/wishes.ts';
import { copyItems, withoutCopied } from './copyItems.ts';
import { followAnewIfOver, startNext } from './followPlans.ts';
import {
  followPlanPutOff,
  putChosenFoodOnList,
  takeFoodOffList,
  takePlanOffList,
  updateFoodOnList,
} from './groceries.ts';
import { itemsOfPlan, itemsToBuyFor } from './itemsOfPlan.ts';
import { watchMissingProducts } from './missingFood.ts';
import { changePlan, createTemplate } from './planChanges.ts';
import { addToPlan, changeItem, itemsToRemove, itemWithPlan, removeItems } from './planItems.ts';
import { planLists } from './planLists.ts';
import { planNodes } from './planNodes.ts';
import {
  acceptSharedPlan,
  keepFirstDay,
  ownPlan,
  planOfHousehold,
  readablePlan,
  refuseEnded,
  releaseFirstDay,
} from './plans.ts';
import { questionResolvers } from './questions.ts';
import { shoppingListForPlan } from './shoppingListForPlan.ts';
import type { Plan } from './tables.ts';

type Choice = {
  recipeIngredientIds?: Parameters<typeof idsOf>[0];
  productIds?: Parameters<typeof idsOf>[0];
};

/** Returns what the user has chosen to buy for a plan. */
const chosenFood = ({ recipeIngredientIds, productIds }: Choice) => ({
  lineIds: idsOf(recipeIngredientIds),
  productIds: idsOf(productIds),
});

function requireList(plan: Plan) {
  if (!plan.householdId) refuse('A template has no shopping list');
  refuseEnded(plan, 'The shopping list can follow the current one.');
}

const planChanges = defineResolvers({
  Mutation: {
    addCollectionItemToPlan(_, addition, context) {
      const user = context.requireUser();
      const plan = ownPlan(user, addition.planId);
      const updateProducts = watchMissingProducts(user);
      const item = addToPlan(user, plan, addition);
      keepFirstDay(user, plan, [item]);
      const lineIds = withEqualLines(item.recipeId, idsOf(addition.recipeIngredientIdsToAdd));
      if (plan.syncToSl) putChosenFoodOnList(user, [item], { lineIds });
      updateProducts();
      return { planItem: item };
    },
    updatePlanItem(_, change, context) {
      const user = context.requireUser();
      const { item, plan } = itemWithPlan(user, change.planItemId);
      const updateProducts = watchMissingProducts(user);
      const changedItem = changeItem(item, change, context.changeTime);
      keepFirstDay(user, plan, [changedItem]);
      if (plan.syncToSl) updateFoodOnList(user, item, changedItem);
      updateProducts();
      return { planItem: changedItem };
    },
    deleteItemFromPlan(_, given, context) {
      const user = context.requireUser();
      const plan = ownPlan(user, given.planId);
      const items = itemsToRemove(user, plan, given, context.changeTime);
      const updateProducts = watchMissingProducts(user);
      if (plan.syncToSl) takeFoodOffList(user, items);
      removeItems(items);
      withoutCopied(user, plan);
      releaseFirstDay(user, plan);
      updateProducts();
    },
    editPlan(_, { syncToSl, ...change }, context) {
      const user = context.requireUser();
      const plan = ownPlan(user, change.planId);
      const updateProducts = watchMissingProducts(user);
      followPlanPutOff(user, plan, () => changePlan(plan, change, context));
      if (syncToSl != null && Boolean(plan.syncToSl) !== syncToSl) {
        requireList(plan);
        changeRow('plans', plan.id, { syncToSl });
        if (syncToSl) putChosenFoodOnList(user, itemsToBuyFor(user, plan), {});
        else takePlanOffList(user, plan);
      }
      updateProducts();
    },
    createTemplatePlan(_, { title, isDraft }, context) {
      const user = context.requireUser();
      return { plan: readablePlan(user, createTemplate(user, title, Boolean(isDraft))) };
    },
    copyPlanToPlan(_, { planToCopyId, copyingToPlanId, ...given }, context) {
      const user = context.requireUser();
      const from = readablePlan(user, planToCopyId);
      const chosen = ownPlan(user, copyingToPlanId);
      if (from.id === chosen.id) refuse('Choose another plan to copy into');
      refuseEnded(chosen, 'Copy it into the current one.');
      const to = followAnewIfOver(user, chosen);
      if (to !== chosen) takePlanOffList(user, chosen);
      if (!given.keepItemsOnCurrentPlan) {
        const updateProducts = watchMissingProducts(user);
        takePlanOffList(user, to);
        removeItems(itemsOfPlan(user, to.id));
        updateProducts();
      }
      const { lineIds, productIds } = chosenFood(given);
      const isChosen = lineIds.length + productIds.length > 0;
      // If users fill their empty plan and choose what to buy for it, the list follows the plan
      // from then on.
      const isFirst = to.currentState === 'FOLLOWING' && itemsOfPlan(user, to.id).length === 0;
      const isSynced = Boolean(to.syncToSl) || (isFirst && isChosen);
      changeRow('plans', to.id, { syncToSl: isSynced });
      const items = copyItems(user, from, to);
      keepFirstDay(user, to, items);
      if (!isSynced && !isChosen) return;
      // Without a question about it, a list that follows the plan gets what the pantry lacks.
      putChosenFoodOnList(user, items, {
        lineIds: isSynced && !given.recipeIngredientIds ? undefined : lineIds,
        productIds: isSynced && !given.productIds ? undefined : productIds,
      });
    },
    startNextPlan(_, { planId, syncToSl, ...choice }, context) {
      const user = context.requireUser();
      const state = planId ? ownPlan(user, planId).currentState : 'NEXT';
      let keptIds: number[] = [];
      if (state === 'NEXT') {
        const updateProducts = watchMissingProducts(user);
        const { ended, kept } = startNext(user);
        takePlanOffList(user, ended);
        keptIds = kept;
        updateProducts();
      }
      // A housemate may have started it a moment before. Then only the food is missing that
      // this user has chosen.
      else if (state !== 'FOLLOWING') return;
      const started = planOfHousehold(user, 'FOLLOWING');
      // If the list already follows this plan, the application hasn't asked what to buy.
      if (started.syncToSl) return;
      if (syncToSl) changeRow('plans', started.id, { syncToSl });
      // Otherwise, nothing would take their food off the list with them.
      else leaveToPeople(keptIds);
      const toBuy = itemsToBuyFor(user, started).filter(({ id }) => !keptIds.includes(id));
      putChosenFoodOnList(user, toBuy, chosenFood(choice));
    },
    syncPlanToSl(_, { planId, ...choice }, context) {
      const user = context.requireUser();
      const plan = ownPlan(user, planId);
      requireList(plan);
      const updateProducts = watchMissingProducts(user);
      takePlanOffList(user, plan);
      changeRow('plans', plan.id, { syncToSl: true });
      putChosenFoodOnList(user, itemsToBuyFor(user, plan), chosenFood(choice));
      updateProducts();
    },
    deletePlan(_, { planId }, context) {
      const user = context.requireUser();
      const plan = ownPlan(user, planId);
      const updateProducts = watchMissingProducts(user);
      takePlanOffList(user, plan);
      run('DELETE FROM plans WHERE id = ?', plan.id);
      updateProducts();
    },
    openSharedPlan(_, { planId, key }, context) {
      acceptSharedPlan(context.requireUser(), planId, key);
    },
    favoritePlanMutation(_, { planId, isFavorite }, context) {
      const user = context.requireUser();
      const { id } = readablePlan(user, planId);
      const change = { isFavorite, changeTime: context.changeTime };
      return { userFavoritePlan: changeFavorite('favoritePlans', user.id, id, change) };
    },
  },
  Query: {
    shoppingListForPlan: (_, { id }, context) =>
      shoppingListForPlan(
        context.requireUser(),
        readablePlan(context.requireUser(), id),
        context.turn,
      ),
  },
});

export const resolvers = [planNodes, planLists, questionResolvers, planChanges];
