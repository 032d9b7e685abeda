import type { RecipeCardMeasures } from '../../core/navigation/routeParams';

export type PressedRecipe = {
  recipe: { id: string };
  /** From 1, as is the row's. */
  recipePosition: number;
  rowPosition: number;
  rowTitle: string;
  measures?: RecipeCardMeasures;
};

export type RecipeRowProps = {
  title: string;
  /** "created", "favorites", "cooked" … */
  setType: string;
  /** Whose recipes. */
  viewingUserId: string;
  /** The row's place on its screen, from 0. */
  index: number;
  navToRecipeDetail: (pressed: PressedRecipe) => void;
};

/** One of a user's sets of recipes; an empty set draws nothing, and there are no recipes yet. */
export const RecipeRowContainer = (_: RecipeRowProps) => null;
