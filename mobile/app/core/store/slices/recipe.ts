import {
  SET_IMPORTING_RECIPE_LOADING,
  SET_SCALED_RECIPE_SERVINGS,
  TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS,
} from '../../actions/actionTypes';
import type {
  RecipeRecord,
  setImportingRecipeLoading,
  setScaledRecipeServings,
  toggleHideIngredientsInDirections,
} from '../../actions/recipeActions';

type RecipeState = {
  /** The preview of each recipe that is being imported, nothing once its import is over. */
  loadingImportRecipeIds: Readonly<Record<string, RecipeRecord | null | undefined>>;
  /** The factor by which the user scaled each recipe. */
  scaledRecipeServings: Readonly<Record<string, number>>;
  hideIngredientsInDirections: boolean;
};

const INITIAL_STATE: RecipeState = {
  loadingImportRecipeIds: {},
  scaledRecipeServings: {},
  hideIngredientsInDirections: false,
};

type Answered = ReturnType<
  | typeof setImportingRecipeLoading
  | typeof setScaledRecipeServings
  | typeof toggleHideIngredientsInDirections
>;

export function recipe(state = INITIAL_STATE, action: Answered): RecipeState {
  switch (action.type) {
    case SET_IMPORTING_RECIPE_LOADING: {
      const { recipeId, recipe: preview } = action.payload;
      const loadingImportRecipeIds = { ...state.loadingImportRecipeIds, [recipeId]: preview };
      return { ...state, loadingImportRecipeIds };
    }
    case SET_SCALED_RECIPE_SERVINGS: {
      const { recipeId, scaleFactor } = action.payload;
      const scaledRecipeServings = { ...state.scaledRecipeServings, [recipeId]: scaleFactor };
      return { ...state, scaledRecipeServings };
    }
    case TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS:
      return { ...state, ...action.payload };
    default:
      return state;
  }
}
