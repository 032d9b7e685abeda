import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import type { HeldRecipe } from '../core/navigation/routeParams';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import type { RecipeIngredientGroups } from './ingredientGroups';

/** What the opening card knows of the recipe, until all of it has come. */
export type ShownRecipe = HeldRecipe & Partial<Omit<Recipe, keyof HeldRecipe>>;

/** The directions that are done, by the step's id. */
export type CheckedSteps = Readonly<Record<string, true>>;

/** What the lines of the ingredients and of the directions are drawn from. */
export type RecipeIngredients = {
  recipe: ShownRecipe;
  groups: RecipeIngredientGroups;
  defaultCart?: FullCartEdge;
  /** By which the recipe's own amounts are multiplied for the chosen servings. */
  scaleFactor: number;
};
