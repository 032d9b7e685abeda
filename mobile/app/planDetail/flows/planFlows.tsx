import { all, call, put, select, takeEvery } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import { readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { openSheet } from '../../core/sheets';
import { duringSession } from '../../core/store/duringSession';
import { onOpenEditModal } from '../../planEditing/onOpenEditModal';
import { PLAN_CATEGORIES_QUERY } from '../../plans/catalog/plansCatalog';
import {
  ADD_NOTE_TO_PLAN,
  ADD_PRODUCT_TO_PLAN,
  ADD_RECIPE_TO_PLAN,
  type addNoteToPlan,
  type addProductToPlan,
  type addRecipeToPlan,
  EDIT_PLAN_ITEM,
  type editPlanItem,
  REMOVE_ITEM_FROM_PLAN,
  type removeItemFromPlan,
  UPDATE_PLAN_ITEM,
  type updatePlanItem,
} from '../../plans/planActions';
import { getPlanState, startPlanning, stopPlanning } from '../../plans/planState';
import { rememberProduct } from '../../products/rememberProduct';
import { getShoppingState, selectRecipe } from '../../shoppingList/shoppingState';
import { removePlanItem, savePlanItem } from '../planItemChanges';
import { readPlannedRecipesFlow } from './readPlannedRecipes';

const AddToPlanModal = lazySheet('AddToPlanModal', () => import('../components/AddToPlanModal'));

const PLANNING_SCREEN = 'PlanCategoryCollectionListContainer';

/** While the user plans one category, such as dinner, everything they add goes there. */
function* startPlanningTask({ payload: { screenName, params } }: ScreenChange) {
  const { planCategoryId } = (params ?? {}) as { planCategoryId?: string };
  if (screenName !== PLANNING_SCREEN || !planCategoryId) return;
  try {
    const { planCategories } = yield* call(() => readOnce(PLAN_CATEGORIES_QUERY));
    const category = planCategories.edges.find(({ node }) => node.id === planCategoryId);
    if (!category) throw new Error(`There is no plan category ${planCategoryId}`);
    yield* put(startPlanning({ currentCategory: category.node }));
  } catch (error) {
    logError(error);
  }
}

function* stopPlanningTask({ payload: { screenName } }: ScreenChange) {
  if (screenName === 'PlanContainer') yield* put(stopPlanning());
}

function* addRecipeTask({ payload }: ReturnType<typeof addRecipeToPlan>) {
  const { recipeId, recipe, collectionItemId, scaleFactor } = payload;
  yield* call(
    openSheet,
    <AddToPlanModal
      collectionItemId={collectionItemId}
      recipe={{ ...recipe, id: recipeId }}
      scaleFactor={scaleFactor}
    />,
  );
}

function* addNoteTask({ payload: { note } }: ReturnType<typeof addNoteToPlan>) {
  yield* call(openSheet, <AddToPlanModal note={note} />);
}

function* addProductTask({ payload }: ReturnType<typeof addProductToPlan>) {
  const { productId, collectionItemId, quantity } = payload;
  const product = { ...payload.product, id: productId };
  yield* call(rememberProduct, product);
  yield* call(
    openSheet,
    <AddToPlanModal collectionItemId={collectionItemId} product={product} quantity={quantity} />,
  );
}

function* editTask({ payload }: ReturnType<typeof editPlanItem>) {
  yield* call(onOpenEditModal, payload);
}

function* updateTask({ payload }: ReturnType<typeof updatePlanItem>) {
  yield* call(savePlanItem, payload);
}

function* removeTask({ payload }: ReturnType<typeof removeItemFromPlan>) {
  const { recipeId, noToast } = payload;
  const { viewingPlan } = yield* select(getPlanState);
  const { selectedRecipe } = yield* select(getShoppingState);
  if (recipeId && recipeId === selectedRecipe?.id) yield* put(selectRecipe({}));
  const isQuiet = noToast || currentScreenName() === PLANNING_SCREEN;
  const removal = { ...payload, planId: payload.planId ?? viewingPlan?.id };
  yield* call(removePlanItem, removal, isQuiet);
}

export function* rootPlans() {
  yield* duringSession(function* () {
    yield* all([
      takeEvery(SCREEN_CHANGED, startPlanningTask),
      takeEvery(SCREEN_CHANGED_BACK, stopPlanningTask),
      takeEvery(ADD_RECIPE_TO_PLAN, addRecipeTask),
      takeEvery(ADD_NOTE_TO_PLAN, addNoteTask),
      takeEvery(ADD_PRODUCT_TO_PLAN, addProductTask),
      takeEvery(EDIT_PLAN_ITEM, editTask),
      takeEvery(UPDATE_PLAN_ITEM, updateTask),
      takeEvery(REMOVE_ITEM_FROM_PLAN, removeTask),
      call(readPlannedRecipesFlow),
    ]);
  });
}
