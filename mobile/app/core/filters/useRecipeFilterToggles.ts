import { useDispatch } from 'react-redux';
import { alert } from '../../platform/controls/alert';
import { cookNowToggled, type FilterRange } from '../actions/recipeFilterActions';
import { INITIAL_STATE } from '../store/slices/recipeFilter';
import { type FilterSliceSource, toggle } from './useFilterSlice';
import { type RecipeFilters, useRecipeFilters } from './useRecipeFilters';

const MOST_INGREDIENTS = 3;

const { minTime, maxTime, minCalories, maxCalories } = INITIAL_STATE;
const { minIngredients, maxIngredients, minPrice, maxPrice } = INITIAL_STATE;

/** A second tap on the selected range clears it. */
const toggleRange = (range: FilterRange, chosenMaximum: number, unlimited: FilterRange) =>
  range[1] === chosenMaximum ? unlimited : range;

const togglesOf = (filters: RecipeFilters) => ({
  updateCuisineFilters: toggle(
    filters.cuisineFilters,
    filters.cuisineFilterAdded,
    filters.cuisineFilterRemoved,
  ),
  updateCourseFilters: toggle(
    filters.courseFilters,
    filters.courseFilterAdded,
    filters.courseFilterRemoved,
  ),
  updateTechniqueFilters: toggle(
    filters.techniqueFilters,
    filters.techniqueFilterAdded,
    filters.techniqueFilterRemoved,
  ),
  updateDietFilters: toggle(
    filters.dietFilters,
    filters.dietFilterAdded,
    filters.dietFilterRemoved,
  ),
  updateAllergenFilters: toggle(
    filters.allergenFilters,
    filters.allergenFilterAdded,
    filters.allergenFilterRemoved,
  ),
  updateDislikedIngredientsFilters: toggle(
    filters.dislikedIngredientsFilters,
    name =>
      filters.dislikedIngredientsFilterAdded([
        { id: filters.dislikedIngredientsIdByName[name], name },
      ]),
    name => filters.dislikedIngredientsFilterRemoved([name]),
  ),
  updateIngredientsFilter: toggle(
    filters.ingredientFilters,
    name => {
      if (filters.ingredientFilters.length < MOST_INGREDIENTS) filters.ingredientFilterAdded(name);
      else alert('Max 3 Ingredients', 'The recipe must use ALL ingredients selected.');
    },
    filters.ingredientFilterRemoved,
  ),
  updateSortByFilter: (order: string) => {
    const isDefault = order.toLowerCase() === 'best match' || order === filters.sortBy;
    filters.changeSortByFilter(isDefault ? null : order);
  },
  updateTimeFilter: (max: number) =>
    filters.changeRecipeTimeFilter(toggleRange([0, max], filters.maxTime, [minTime, maxTime])),
  updateCaloriesFilter: (max: number) =>
    filters.changeCalorieFilter(
      toggleRange([0, max], filters.maxCalories, [minCalories, maxCalories]),
    ),
  updateIngredientCountFilter: (range: FilterRange) =>
    filters.changeIngredientCountFilter(
      toggleRange(range, filters.maxIngredients, [minIngredients, maxIngredients]),
    ),
  updatePriceFilter: (range: FilterRange) =>
    filters.changePriceFilter(toggleRange(range, filters.maxPrice, [minPrice, maxPrice])),
});

/** Returns the recipe filters of the screen's slice, and functions that select and clear options. */
export function useRecipeFilterToggles(source: FilterSliceSource) {
  const filters = useRecipeFilters(source);
  const dispatch = useDispatch();
  return {
    ...filters,
    ...togglesOf(filters),
    /**
     * Unlike the other actions, this one changes the main filter when the caller names no slice.
     */
    cookNowToggled: (isOn: boolean, slice?: string) => {
      dispatch(cookNowToggled(isOn, slice));
    },
  };
}
export type RecipeFilterToggles = ReturnType<typeof useRecipeFilterToggles>;
