import { WORD_FIELDS, type WordFilter } from 'backend/schema/words';
import { useDispatch } from 'react-redux';
import { alert } from '../../platform/controls/alert';
import { LIST_FILTERS } from '../actions/listFilters';
import { type FilterRange, RANGES, widestRange } from '../actions/rangeFilters';
import { cookNowToggled } from '../actions/recipeFilterActions';
import { type FilterSliceSource, toggle } from './useFilterSlice';
import { type RecipeFilters, useRecipeFilters } from './useRecipeFilters';

export const MOST_INGREDIENTS = 3;

type WordToggles = Record<(typeof LIST_FILTERS)[WordFilter]['toggle'], (word: string) => void>;

const wordTogglesOf = (filters: RecipeFilters) =>
  Object.fromEntries(
    WORD_FIELDS.map(field => {
      const names = LIST_FILTERS[field];
      return [names.toggle, toggle(filters[field], filters[names.add], filters[names.remove])];
    }),
  ) as WordToggles;

type Choice = number | FilterRange;
type RangeToggles = Record<(typeof RANGES)[number]['toggle'], (choice: Choice) => void>;

/** A second tap on the selected range clears it. Some options only have an upper limit. */
const rangeTogglesOf = (filters: RecipeFilters) =>
  Object.fromEntries(
    RANGES.map(names => {
      const update = (choice: Choice) => {
        const range: FilterRange = typeof choice === 'number' ? [0, choice] : choice;
        filters[names.change](range[1] === filters[names.max] ? widestRange(names) : range);
      };
      return [names.toggle, update];
    }),
  ) as RangeToggles;

const togglesOf = (filters: RecipeFilters) => ({
  ...wordTogglesOf(filters),
  ...rangeTogglesOf(filters),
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
});

/**
 * Returns the recipe filters of the screen's slice, and functions that select and clear options.
 */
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
