import type { OnboardingStep } from '../onboarding/onboardingSteps';
import type { TourName, TourTargetId } from '../onboarding/tourNames';
import {
  COMPLETE_ONBOARDING_STEP,
  COMPLETE_SHOWCASE_STEP,
  END_SHOWCASE_FLOW,
  SKIP_SHOWCASE_FLOW,
  START_ONBOARDING_STEP,
  START_SHOWCASE_FLOW,
  UNDO_SHOWCASE_STEP,
} from './actionTypes';

export const SELECT_PRODUCTS_INTRO_MODAL_VISIBLE = 'SELECT_PRODUCTS_INTRO_MODAL_VISIBLE';
export const DISABLE_SELECT_PRODUCTS_INTRO_MODAL = 'DISABLE_SELECT_PRODUCTS_INTRO_MODAL';
export const PLAN_INTRO_GET_STARTED_MODAL_VISIBLE = 'PLAN_INTRO_GET_STARTED_MODAL_VISIBLE';

/** Each step and each tour target has action types of its own, so a flow wakes only for its own. */
const typeFor = <Base extends string, Id extends string>(base: Base, id: Id) =>
  `${base}_${id}` as const;

export const startOnboardingStep = <Step extends OnboardingStep>(step: Step, payload?: object) => ({
  type: typeFor(START_ONBOARDING_STEP, step),
  payload,
});

export const completeOnboardingStep = <Step extends OnboardingStep>(
  step: Step,
  payload?: object,
) => ({
  type: typeFor(COMPLETE_ONBOARDING_STEP, step),
  payload,
});

export const completeShowcaseStep = <Id extends TourTargetId>(id: Id, payload?: unknown) => ({
  type: typeFor(COMPLETE_SHOWCASE_STEP, id),
  payload,
});

export const undoShowcaseStep = <Id extends TourTargetId>(id: Id, payload?: unknown) => ({
  type: typeFor(UNDO_SHOWCASE_STEP, id),
  payload,
});

export const startShowcaseFlow = (tour: TourName) =>
  ({ type: START_SHOWCASE_FLOW, payload: tour }) as const;

export const endShowcaseFlow = (tour: TourName) =>
  ({ type: END_SHOWCASE_FLOW, payload: tour }) as const;

export const skipShowcaseFlow = () => ({ type: SKIP_SHOWCASE_FLOW }) as const;

export const selectProductsIntroModalVisible = (visible: boolean) =>
  ({ type: SELECT_PRODUCTS_INTRO_MODAL_VISIBLE, payload: visible }) as const;

export const disableSelectProductsIntroModal = (disabled: boolean) =>
  ({ type: DISABLE_SELECT_PRODUCTS_INTRO_MODAL, payload: disabled }) as const;

export const planIntroGetStartedModalVisible = (visible: boolean) =>
  ({ type: PLAN_INTRO_GET_STARTED_MODAL_VISIBLE, payload: visible }) as const;
