import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import type { HeldRecipe } from '../core/navigation/routeParams';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import type { RecipeIngredientGroups } from './ingredientGroups';

/** A recipe whose other fields may still be loading. */
export type ShownRecipe = HeldRecipe & Partial<Omit<Recipe, keyof HeldRecipe>>;

/** The steps that the user has ticked off, by id. */
export type CheckedSteps = Readonly<Record<string, true>>;

/** The data that the rows of ingredients need, in both the ingredients and the directions. */
export type RecipeIngredients = {
  recipe: ShownRecipe;
  groups: RecipeIngredientGroups;
  defaultCart?: FullCartEdge;
  /** The factor by which the amounts are multiplied for the chosen servings. */
  scaleFactor: number;
};
