import { addSlice } from '../core/store/state';
import type { ImportPreview } from './catalog/recipesCatalog';

const SET_IMPORTING_RECIPE_LOADING = 'SET_IMPORTING_RECIPE_LOADING';
const SET_SCALED_RECIPE_SERVINGS = 'SET_SCALED_RECIPE_SERVINGS';
const TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS = 'TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS';

/** Without `recipe`, the import has ended. */
export const setImportingRecipeLoading = (payload: {
  recipeId: string;
  recipe?: ImportPreview | null;
}) => ({ type: SET_IMPORTING_RECIPE_LOADING, payload }) as const;

export const setScaledRecipeServings = (payload: { recipeId: string; scaleFactor: number }) =>
  ({ type: SET_SCALED_RECIPE_SERVINGS, payload }) as const;

export const toggleHideIngredientsInDirections = (payload: {
  hideIngredientsInDirections: boolean;
}) => ({ type: TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS, payload }) as const;

type RecipeState = {
  /** The preview of each recipe that is being imported; undefined after its import has ended. */
  loadingImportRecipeIds: Readonly<Record<string, ImportPreview | null | undefined>>;
  /** The factor by which the user has scaled each recipe. */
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

function recipe(state = INITIAL_STATE, action: Answered): RecipeState {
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

export const getRecipeState = addSlice('recipe', recipe, [
  'scaledRecipeServings',
  'hideIngredientsInDirections',
]);
