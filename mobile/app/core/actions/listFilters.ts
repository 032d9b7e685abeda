import type { WordFilter } from 'backend/schema/words';
import { forFilterSlice } from './filterAction';

/**
 * The recipe filters for which the user chooses from a list. Every result contains all
 * `ingredientFilters`.
 */
export type ListFilter = WordFilter | 'ingredientFilters';

type Names = {
  /** How the analytics know it */
  name: string;
  /** The types of its actions, and the functions that change it */
  added: string;
  removed: string;
  add: string;
  remove: string;
  toggle: string;
};

export const LIST_FILTERS = {
  courseFilters: {
    name: 'Course',
    added: 'COURSE_FILTER_ADDED',
    removed: 'COURSE_FILTER_REMOVED',
    add: 'courseFilterAdded',
    remove: 'courseFilterRemoved',
    toggle: 'updateCourseFilters',
  },
  techniqueFilters: {
    name: 'Technique',
    added: 'TECHNIQUE_FILTER_ADDED',
    removed: 'TECHNIQUE_FILTER_REMOVED',
    add: 'techniqueFilterAdded',
    remove: 'techniqueFilterRemoved',
    toggle: 'updateTechniqueFilters',
  },
  cuisineFilters: {
    name: 'Cuisine',
    added: 'CUISINE_FILTER_ADDED',
    removed: 'CUISINE_FILTER_REMOVED',
    add: 'cuisineFilterAdded',
    remove: 'cuisineFilterRemoved',
    toggle: 'updateCuisineFilters',
  },
  ingredientFilters: {
    name: 'Ingredient',
    added: 'INGREDIENT_FILTER_ADDED',
    removed: 'INGREDIENT_FILTER_REMOVED',
    add: 'ingredientFilterAdded',
    remove: 'ingredientFilterRemoved',
    toggle: 'updateIngredientFilters',
  },
} as const satisfies Record<ListFilter, Names>;

export const LIST_FIELDS = Object.keys(LIST_FILTERS) as readonly ListFilter[];

type Change = (typeof LIST_FILTERS)[ListFilter]['add' | 'remove'];

export const listFilterActions = Object.fromEntries(
  Object.values(LIST_FILTERS).flatMap(({ added, removed, add, remove }) => [
    [add, forFilterSlice<string>(added)],
    [remove, forFilterSlice<string>(removed)],
  ]),
) as Record<Change, ReturnType<typeof forFilterSlice<string>>>;
