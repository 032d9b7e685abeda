import {
  ADD_NOTE_TO_PLAN,
  ADD_PLAN_OPTIMISTIC_ITEM,
  ADD_PRODUCT_TO_PLAN,
  ADD_RECIPE_TO_PLAN,
  FINISH_PLAN_TUTORIAL,
  REMOVE_ITEM_FROM_PLAN,
  REMOVE_PLAN_OPTIMISTIC_ITEM,
  SET_PLAN_ONBOARDING,
  START_PLAN_TUTORIAL,
  START_PLANNING,
  STOP_PLANNING,
  SWITCH_PLAN_LAYOUT,
  UPDATE_PLAN_ITEM,
  VIEWING_PLAN,
} from './actionTypes';
import type { RecipeRecord } from './recipeActions';

/** How the plan screens group items: by scheduled day or by plan category. */
export const LAYOUT = { CALENDAR: 'CALENDAR', CATEGORY: 'CATEGORY' } as const;
export type PlanLayout = keyof typeof LAYOUT;

export type PlanRecord = {
  id: string;
  currentState?: string | null;
  isTemplatePlan?: boolean | null;
};
export type PlanCategoryRecord = { id: string; name?: string | null };
export type PlannedProduct = { id: string; name?: string | null };

export const viewingPlan = (plan?: PlanRecord | null) =>
  ({ type: VIEWING_PLAN, payload: { plan } }) as const;

export const startPlanTutorial = (payload?: unknown) =>
  ({ type: START_PLAN_TUTORIAL, payload }) as const;

export const finishPlanTutorial = () => ({ type: FINISH_PLAN_TUTORIAL }) as const;

export const startPlanning = (payload: { currentCategory: PlanCategoryRecord }) =>
  ({ type: START_PLANNING, payload }) as const;

export const stopPlanning = () => ({ type: STOP_PLANNING }) as const;

export const setPlanOnboarding = (planOnboarding: boolean) =>
  ({ type: SET_PLAN_ONBOARDING, payload: { planOnboarding } }) as const;

export const switchPlanLayout = (payload: { layout: PlanLayout }) =>
  ({ type: SWITCH_PLAN_LAYOUT, payload }) as const;

const optimisticProductId = (productId: string) => `optimistic_product_${productId}`;

export const addPlanOptimisticProduct = ({ product }: { product: PlannedProduct }) =>
  ({
    type: ADD_PLAN_OPTIMISTIC_ITEM,
    payload: { node: { id: optimisticProductId(product.id), product } },
  }) as const;

export const removePlanOptimisticProduct = ({ productId }: { productId: string }) =>
  ({
    type: REMOVE_PLAN_OPTIMISTIC_ITEM,
    payload: { node: { id: optimisticProductId(productId) } },
  }) as const;

type RecipeForPlan = {
  recipeId: string;
  recipe?: RecipeRecord;
  collectionItemId?: string;
  planCategoryId?: string;
  rowTitle?: string;
  rowPosition?: number;
  selectedRecipeIngredientIds?: readonly string[];
  scaleFactor?: number;
};

export const addRecipeToPlan = (payload: RecipeForPlan) =>
  ({ type: ADD_RECIPE_TO_PLAN, payload }) as const;

export const addNoteToPlan = (payload: { note: string }) =>
  ({ type: ADD_NOTE_TO_PLAN, payload }) as const;

type ProductForPlan = {
  productId: string;
  product?: PlannedProduct;
  categoryId?: string;
  collectionItemId?: string;
  quantity?: number;
  noToast?: boolean;
  /** Only shows the product in the plan; somebody else sends it. */
  onlyOptimistic?: boolean;
};

export const addProductToPlan = (payload: ProductForPlan) =>
  ({ type: ADD_PRODUCT_TO_PLAN, payload }) as const;

type PlanItemUpdate = {
  planId?: string;
  planItemId: string;
  quantity?: number;
  category?: PlanCategoryRecord;
  status?: string;
  scheduledDays?: readonly number[];
  scaleFactor?: number;
  note?: string;
};

export const updatePlanItem = (payload: PlanItemUpdate) =>
  ({ type: UPDATE_PLAN_ITEM, payload }) as const;

type PlanItemRemoval = {
  planId?: string;
  planItemId?: string;
  recipeId?: string;
  productId?: string;
  product?: PlannedProduct;
  noToast?: boolean;
};

export const removeItemFromPlan = (payload: PlanItemRemoval) =>
  ({ type: REMOVE_ITEM_FROM_PLAN, payload }) as const;
