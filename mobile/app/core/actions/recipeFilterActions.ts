import { forFilterSlice } from './filterAction';
import type { RecipeFilterState } from './recipeFilterState';

export const SORT_BY_FILTER_CHANGED = 'SORT_BY_FILTER_CHANGED';
export const COOK_NOW_TOGGLED = 'COOK_NOW_TOGGLED';
export const VIDEO_FILTER_TOGGLED = 'VIDEO_FILTER_TOGGLED';
export const TOTAL_COUNT_UPDATED = 'TOTAL_COUNT_UPDATED';
export const SET_FILTERED_RECIPE_COUNT = 'SET_FILTERED_RECIPE_COUNT';
export const SET_FILTERED_RECIPE_COUNT_FOR_COLLECTION = 'SET_FILTERED_RECIPE_COUNT_FOR_COLLECTION';
export const SET_LOADING_FILTERED_RESULTS = 'SET_LOADING_FILTERED_RESULTS';
export const APPLY_RECIPE_FILTERS = 'APPLY_RECIPE_FILTERS';
export const FILTERS_RESET = 'FILTERS_RESET';

export const DIET_FILTER_ADDED = 'DIET_FILTER_ADDED';
export const DIET_FILTER_REMOVED = 'DIET_FILTER_REMOVED';
export const CLEAR_DIET_FILTERS = 'CLEAR_DIET_FILTERS';
export const ALLERGEN_FILTER_ADDED = 'ALLERGEN_FILTER_ADDED';
export const ALLERGEN_FILTER_REMOVED = 'ALLERGEN_FILTER_REMOVED';
export const CLEAR_ALLERGEN_FILTERS = 'CLEAR_ALLERGEN_FILTERS';
export const DISLIKED_INGREDIENTS_FILTER_ADDED = 'DISLIKED_INGREDIENTS_FILTER_ADDED';
export const DISLIKED_INGREDIENTS_FILTER_REMOVED = 'DISLIKED_INGREDIENTS_FILTER_REMOVED';
export const CLEAR_DIETS_ALLERGENS_DISLIKED_CACHE = 'CLEAR_DIETS_ALLERGENS_DISLIKED_CACHE';
export const DISABLE_SUBSTITUTES_TOGGLED = 'DISABLE_SUBSTITUTES_TOGGLED';
export const SET_REMEMBER_DIETS_ALLERGENS = 'SET_REMEMBER_DIETS_ALLERGENS';
export const REFRESH_ALLERGENS_DIETS = 'REFRESH_ALLERGENS_DIETS';
export const APPLY_RECIPE_FILTERS_FROM_FILTER_REDUCER = 'APPLY_RECIPE_FILTERS_FROM_FILTER_REDUCER';

/** The slice that changes when the caller names none. */
export const DEFAULT_REDUCER_NAME = 'recipeFilter';

export const changeSortByFilter = forFilterSlice<string | null>(SORT_BY_FILTER_CHANGED);
export const cookNowToggled = forFilterSlice<boolean>(COOK_NOW_TOGGLED, DEFAULT_REDUCER_NAME);
export const videoFilterToggled = forFilterSlice<boolean>(
  VIDEO_FILTER_TOGGLED,
  DEFAULT_REDUCER_NAME,
);
export const totalCountUpdated = forFilterSlice<number>(TOTAL_COUNT_UPDATED);
export const setFilteredRecipeCount = forFilterSlice<number | null>(SET_FILTERED_RECIPE_COUNT);
export const setLoadingFilteredResults = forFilterSlice<boolean>(SET_LOADING_FILTERED_RESULTS);
export const applyRecipeFilters = forFilterSlice<Partial<RecipeFilterState>>(APPLY_RECIPE_FILTERS);

export const setFilteredRecipeCountForCollection = (
  totalCount: number,
  collectionId: string,
  slice = '',
) => ({
  type: SET_FILTERED_RECIPE_COUNT_FOR_COLLECTION + slice,
  payload: { totalCount, collectionId },
});

export const filtersReset = (slice = DEFAULT_REDUCER_NAME) => ({ type: FILTERS_RESET + slice });

/**
 * Diets, allergens, dislikes and the refusal of substitutes belong to the user, not to one list. So
 * their actions name no slice, and every recipe filter handles them. `skipSaga` keeps a change from
 * being saved; `fromSaga` marks a change that restores saved values.
 */
const preference =
  <Type extends string>(type: Type, origin?: { fromSaga: true }) =>
  (payload: string, skipSaga?: unknown) => ({
    type,
    payload,
    skipSaga: skipSaga === true,
    ...origin,
  });

export const dietFilterAdded = preference(DIET_FILTER_ADDED);
export const dietFilterRemoved = preference(DIET_FILTER_REMOVED);
export const dietFilterAddedFromSaga = preference(DIET_FILTER_ADDED, { fromSaga: true });
export const clearDietFilters = () => ({ type: CLEAR_DIET_FILTERS }) as const;
export const allergenFilterAdded = preference(ALLERGEN_FILTER_ADDED);
export const allergenFilterRemoved = preference(ALLERGEN_FILTER_REMOVED);
export const allergenFilterAddedFromSaga = preference(ALLERGEN_FILTER_ADDED, { fromSaga: true });
export const clearAllergenFilters = () => ({ type: CLEAR_ALLERGEN_FILTERS }) as const;

export type DislikedIngredient = { id: string; name: string };

export const dislikedIngredientsFilterAdded = (ingredients: readonly DislikedIngredient[]) =>
  ({ type: DISLIKED_INGREDIENTS_FILTER_ADDED, payload: ingredients }) as const;

export const dislikedIngredientsFilterAddedFromSaga = (
  ingredients: readonly DislikedIngredient[],
) => ({ ...dislikedIngredientsFilterAdded(ingredients), fromSaga: true }) as const;

export const dislikedIngredientsFilterRemoved = (names: readonly string[]) =>
  ({ type: DISLIKED_INGREDIENTS_FILTER_REMOVED, payload: names }) as const;

export const dislikedIngredientsFilterRemovedFromSaga = (names: readonly string[]) =>
  ({ ...dislikedIngredientsFilterRemoved(names), fromSaga: true }) as const;

/** Empties the lists on this device only. The back end keeps what was saved. */
export const clearDietsAllergensDislikedCache = () =>
  ({ type: CLEAR_DIETS_ALLERGENS_DISLIKED_CACHE }) as const;

export const disableSubstitutesToggled = (disabled: boolean) =>
  ({ type: DISABLE_SUBSTITUTES_TOGGLED, payload: disabled }) as const;

export const setRememberDietsAllergens = (remember: boolean) =>
  ({ type: SET_REMEMBER_DIETS_ALLERGENS, payload: remember }) as const;

/** `savesChosen` also saves what the user had chosen before the choices were remembered. */
export const refreshAllergensDiets = (savesChosen?: boolean) =>
  ({ type: REFRESH_ALLERGENS_DIETS, payload: { savesChosen } }) as const;

/** Copies the filters of the named slice into the main recipe filter. */
export const applyRecipeFiltersFromFilterReducer = ({
  filterReducerName,
}: {
  filterReducerName: string;
}) => ({ type: APPLY_RECIPE_FILTERS_FROM_FILTER_REDUCER, payload: { filterReducerName } }) as const;
