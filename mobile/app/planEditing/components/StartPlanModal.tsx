import { useState } from 'react';
import { Image } from 'react-native';
import { LoadingModal } from '../../components/sheets/LoadingModal';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { send } from '../../core/data/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet, openSheetAbove, useSheet } from '../../core/sheets';
import type { PlanKind, PlanNode } from '../../plans/catalog/planFields';
import { START_NEXT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { useGivenPlan } from '../../plans/catalog/usePlans';
import { getPlanContainerRef } from '../../plans/planContainerRef';
import { refetchPlans } from '../../plans/refetchPlan';
import { AddIngredientsToPantryModal } from '../../recipes/components/AddIngredientsToPantryModal';
import { getMissingIngredientsToAddToPantry } from '../../recipes/components/useOfferToPantry';
import { copyPlan } from '../copyPlan';
import { ChoosePlanFood, type FoodChoice } from './ChoosePlanFood';

const NOTHING: FoodChoice = { recipeIngredientIds: [], productIds: [] };

type Started = { text: string; isDone: () => Promise<unknown>; onPlanCopied?: () => void };

/**
 * Sends the change while a loading message covers the screen, and then shows the plan. Ingredients
 * that the user neither buys nor has in the pantry can be added to the pantry. Resolves to whether
 * the change was saved.
 */
async function finish({ text, isDone, onPlanCopied }: Started, { state }: FoodChoice) {
  const close = openSheetAbove(<LoadingModal text={text} />);
  if (!(await isDone())) {
    close();
    return false;
  }
  await refetchPlans();
  getPlanContainerRef()?.onViewCurrent();
  if (onPlanCopied) onPlanCopied();
  else NavigationService.navigate('PlanContainer');
  const ingredients = state ? getMissingIngredientsToAddToPantry(state) : [];
  if (ingredients.length > 0) openSheet(<AddIngredientsToPantryModal ingredients={ingredients} />);
  else close();
  return true;
}

/** Starts the next plan, so that the household follows it. */
export const startPlan = (planId: string, choice: FoodChoice, syncToSl: boolean) => {
  const { recipeIngredientIds, productIds } = choice;
  const isDone = () =>
    send(
      START_NEXT_PLAN_MUTATION,
      { planId, recipeIngredientIds, productIds, syncToSl },
      'Could not start the next plan. Please, try again later.',
    );
  return finish({ text: 'STARTING PLAN', isDone }, choice);
};

type Props = {
  plan: PlanKind & Pick<PlanNode, 'planitemSet'>;
  startNext?: boolean;
  /**
   * The plan that receives the copied items; by default, the current one. Used without `startNext`.
   */
  copyingToPlanId?: string;
  /** Called instead of opening the plan screen. */
  onPlanCopied?: () => void;
};

/**
 * Starts the next plan, or copies a plan's items into another one. The user chooses which food to
 * buy.
 */
export function StartPlanModal({ plan, startNext, copyingToPlanId, onPlanCopied }: Props) {
  const { closeSheet } = useSheet();
  const { planitemSet } = useGivenPlan(plan).data ?? plan;
  const [isSynced, setSynced] = useState(false);
  /** After a failure, the sheet stays open with what the user has selected. */
  const closeWhenSaved = async (saving: Promise<boolean>) => {
    if (await saving) closeSheet();
  };

  if (startNext && !isSynced) {
    return (
      <QuestionSheet
        mainButton="Yes, sync it to my Shopping List"
        onMainPress={() => setSynced(true)}
        onOtherPress={() => closeWhenSaved(startPlan(plan.id, NOTHING, false))}
        onPressOutside={closeSheet}
        otherButton="No, just start my Next Plan"
        text="Would you like to sync your Next Plan to your Shopping List?"
        title="Sync to Shopping List?"
      />
    );
  }

  const goOn = (choice: FoodChoice) => {
    if (startNext) return closeWhenSaved(startPlan(plan.id, choice, true));
    const isDone = () =>
      copyPlan({
        planToCopyId: plan.id,
        copyingToPlanId,
        recipeIngredientIds: choice.recipeIngredientIds,
        productIds: choice.productIds,
      });
    return closeWhenSaved(finish({ text: 'COPYING PLAN', isDone, onPlanCopied }, choice));
  };
  if (planitemSet.edges.length === 0) {
    return (
      <QuestionSheet
        mainButton="Start Empty Next Plan"
        onMainPress={() => goOn(NOTHING)}
        onOtherPress={closeSheet}
        onPressOutside={closeSheet}
        otherButton="Cancel"
        picture={
          <Image
            resizeMode="contain"
            source={require('../../../assets/icons/plan/plan-clean.png')}
            style={{ height: 110, width: 110 }}
          />
        }
        text="Your next plan is empty and doesn’t have any items on it."
        title="Next Plan Is Empty"
      />
    );
  }
  return (
    <ChoosePlanFood onChoose={goOn} plan={plan} type="Shopping Cart" waitingText="PREPARING PLAN" />
  );
}
StartPlanModal.displayName = 'StartPlanModal';
