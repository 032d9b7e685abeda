import type { RecipeRecord } from '../core/actions/recipeActions';
import { track } from '../core/analytics/track';
import {
  getCurrentStackName,
  getOpenRoute,
  getScreensOnStack,
} from '../core/navigation/navigationState';
import { appStore } from '../core/store/appStore';
import type { Maybe } from '../core/utils/maybe';
import { addRecipeToPlan } from '../plans/planActions';
import { addRecipeToShoppingList } from '../shoppingList/shoppingActions';

const DINNER = '3';

type AddedRecipe = RecipeRecord & {
  classifiedCourse?: Maybe<{
    name?: Maybe<string>;
    defaultPlanCategory?: Maybe<{ id: string; name?: Maybe<string> }>;
  }>;
};

export type Addition = {
  recipe: AddedRecipe;
  /** The factors by which the user has scaled recipes, by recipe id. */
  scaledRecipeServings?: Readonly<Record<string, number>>;
  /** The card's position in its grid. */
  recipePosition?: number;
  /** The place of the button, for the analytics. */
  location?: string;
};

type Destination = 'plan' | 'shopping_list' | 'collection';

export function trackAddRecipeTo(
  destination: Destination,
  { recipe, recipePosition, location }: Addition,
) {
  const collection = getScreensOnStack().findLast(
    ({ name }) => name === 'RecipeCollectionContainer',
  )?.params as { collection?: { name?: string } } | undefined;
  const openRoute = getOpenRoute()?.params as { recipePosition?: number } | undefined;
  track('ADD_RECIPE_TO', {
    recipe_id: recipe.id,
    destination,
    recipe_position: recipePosition ?? openRoute?.recipePosition,
    location,
    collection_name: collection?.collection?.name,
    tab: getCurrentStackName(),
  });
}

export function onAddToPlan(addition: Addition) {
  const { recipe, scaledRecipeServings } = addition;
  appStore.dispatch(
    addRecipeToPlan({
      recipeId: recipe.id,
      recipe,
      planCategoryId: recipe.classifiedCourse?.defaultPlanCategory?.id ?? DINNER,
      scaleFactor: scaledRecipeServings?.[recipe.id],
    }),
  );
  trackAddRecipeTo('plan', addition);
}

/** Asks which ingredients to add to the shopping list. */
export function onAddToShoppingList(addition: Addition) {
  const { recipe, scaledRecipeServings } = addition;
  appStore.dispatch(
    addRecipeToShoppingList({
      recipeId: recipe.id,
      scaleFactor: scaledRecipeServings?.[recipe.id],
    }),
  );
  trackAddRecipeTo('shopping_list', addition);
}
