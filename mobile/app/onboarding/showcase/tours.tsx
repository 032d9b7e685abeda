/*
 * Defines the guided tours as data that `runTour` plays. Steps are shown in order, and `on` names
 * the earlier target whose sheet, menu or tab has to be open. The tours for new users and those
 * started from the tutorials share their main steps and differ in extra steps and in what happens
 * at the end.
 */
import {
  getPurchasesListYOffset,
  scrollPurchasesListTo,
} from '../../components/lists/ListScrollRegistry';
import { NavigationService } from '../../core/navigation/navigationService';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import type { TourName } from '../../core/onboarding/tourNames';
import { openSheet } from '../../core/sheets';
import { GreatWorkShowcaseOnboardingModal } from './GreatWorkShowcaseOnboardingModal';
import { ReduceFoodWasteModal } from './ReduceFoodWasteModal';
import type { Tour, TourStep } from './runTour';
import { ShowcaseTutorialSettingsModal } from './ShowcaseTutorialSettingsModal';

export { runTour } from './runTour';

/**
 * Neighbours with the same `on` share one open sheet. If no product is found, the two steps on it
 * are left out too.
 */
const PANTRY_STEPS: TourStep[] = [
  { id: 'ADD_PURCHASES_FAB' },
  { id: 'SCAN_PRODUCT_BARCODE', on: 'ADD_PURCHASES_FAB' },
  {
    id: 'PURCHASE_ITEM',
    // The list takes an absolute offset: at 200, a distance of 300 scrolls to 500.
    scrollBy: distance => scrollPurchasesListTo(getPurchasesListYOffset() + distance),
  },
  { id: 'EDIT_EXP_DATE', on: 'PURCHASE_ITEM' },
  { id: 'REMOVE_PURCHASE', on: 'PURCHASE_ITEM' },
  { id: 'REDUCE_FOOD_WASTE', modal: <ReduceFoodWasteModal /> },
];

const COOK_STEPS: TourStep[] = [
  { id: 'COOK_NOW' },
  { id: 'RECIPE_FILTERS' },
  { id: 'RECIPE_CARD' },
  { id: 'RECIPE_CARD_BUTTONS', on: 'RECIPE_CARD' },
  { id: 'ADD_RECIPES_FAB' },
  { id: 'IMPORT_RECIPE_FROM_PHOTO', on: 'ADD_RECIPES_FAB' },
  { id: 'IMPORT_RECIPE_FROM_WEB', on: 'ADD_RECIPES_FAB' },
  { id: 'MY_RECIPES_TAB' },
];

/** Records a skipped first tour as seen. */
export const skipFirstTour = async (step: 'PANTRY_INTRO' | 'RECIPE_TABS') => {
  // Opened before the progress is saved, so the hint doesn't wait for it.
  openSheet(<ShowcaseTutorialSettingsModal />);
  await completeOnce(step);
};

const backToTutorials = () => NavigationService.navigate('Tutorials');

/**
 * A tour without `onSkip` just ends where the user is. With a single step, neither BACK nor SKIP
 * is shown.
 */
export const TOURS: Record<TourName, Tour> = {
  SHOWCASE_PANTRY_FLOW_ONBOARDING: {
    steps: [
      ...PANTRY_STEPS,
      { id: 'FINISH_SHOWCASE_PANTRY_ONBOARDING', modal: <GreatWorkShowcaseOnboardingModal /> },
    ],
    // Runs after the tour has closed its own sheet, so the hint doesn't collide with it.
    onSkip: () => skipFirstTour('PANTRY_INTRO'),
  },
  SHOWCASE_PANTRY_FLOW_SETTINGS: { steps: PANTRY_STEPS, onFinish: backToTutorials },
  SHOWCASE_COOK_FLOW_ONBOARDING: {
    steps: [
      ...COOK_STEPS,
      { id: 'PLAN_TAB', on: 'MY_RECIPES_TAB' },
      { id: 'SHOP_TAB', on: 'MY_RECIPES_TAB' },
    ],
    onFinish: () => completeOnce('RECIPE_TABS'),
    onSkip: () => skipFirstTour('RECIPE_TABS'),
  },
  SHOWCASE_COOK_FLOW_SETTINGS: { steps: COOK_STEPS, onFinish: backToTutorials },
  SHOWCASE_COOK_NOW: {
    steps: [
      {
        id: 'COOK_NOW',
        look: { backgroundColor: 'transparent', tooltipOffsetYTargetAbove: -30 },
      },
    ],
  },
};
