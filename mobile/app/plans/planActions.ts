import type { RecipeRecord } from '../core/actions/recipeActions';
import type { Maybe } from '../core/utils/maybe';
import type { PlanItemEdge } from './catalog/planFields';
import type { KindOfFood, PlannedProduct } from './planState';

export const ADD_NOTE_TO_PLAN = 'ADD_NOTE_TO_PLAN';
export const ADD_PRODUCT_TO_PLAN = 'ADD_PRODUCT_TO_PLAN';
export const ADD_RECIPE_TO_PLAN = 'ADD_RECIPE_TO_PLAN';
export const EDIT_PLAN_ITEM = 'EDIT_PLAN_ITEM';
export const FINISH_PLAN_TUTORIAL = 'FINISH_PLAN_TUTORIAL';
export const REMOVE_ITEM_FROM_PLAN = 'REMOVE_ITEM_FROM_PLAN';
export const START_PLAN_TUTORIAL = 'START_PLAN_TUTORIAL';
export const UPDATE_PLAN_ITEM = 'UPDATE_PLAN_ITEM';

export const startPlanTutorial = (payload?: unknown) =>
  ({ type: START_PLAN_TUTORIAL, payload }) as const;

export const finishPlanTutorial = () => ({ type: FINISH_PLAN_TUTORIAL }) as const;

/** What is missing here is read before the recipe is added. */
export type PlannedRecipe = RecipeRecord & {
  servings?: Maybe<number>;
  classifiedCourse?: Maybe<KindOfFood>;
};

type RecipeForPlan = {
  recipeId: string;
  recipe?: PlannedRecipe;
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
};

export const addProductToPlan = (payload: ProductForPlan) =>
  ({ type: ADD_PRODUCT_TO_PLAN, payload }) as const;

/**
 * Opens the sheet for an item of the plan on screen. For components that can't import that sheet.
 */
export const editPlanItem = (payload: { item: PlanItemEdge }) =>
  ({ type: EDIT_PLAN_ITEM, payload }) as const;

type PlanItemUpdate = {
  planId?: string;
  planItemId: string;
  quantity?: number;
  /** The name of the category, in lower or upper case. */
  category?: string;
  status?: string;
  scheduledDays?: readonly number[];
  /**
   * The days that the user saw. Only the difference is sent, because others may choose days, too.
   */
  shownDays?: readonly number[];
  scaleFactor?: number;
  /** The resulting number of servings, which is shown until the change is saved. */
  servings?: number;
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
