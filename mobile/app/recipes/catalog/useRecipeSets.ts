import type { VariablesOf } from '../../core/data/graphql';
import { usePages } from '../../core/data/read';
import {
  COMBINED_USER_RECIPE_SET_QUERY,
  FILTERED_RECIPE_SET_QUERY,
  PUBLISHER_RECIPES_QUERY,
  RECIPES_FOR_FILTERED_SET_QUERY,
} from './recipeListsCatalog';

type RecipeSetsProps = Omit<
  VariablesOf<typeof FILTERED_RECIPE_SET_QUERY>,
  'endCursor' | 'searchTerm'
> & { publisher?: string };

/** Reads sets of recipes, each of which fills one row. */
export const useRecipeSets = ({ publisher, ...sets }: RecipeSetsProps) =>
  usePages(FILTERED_RECIPE_SET_QUERY, { ...sets, searchTerm: publisher });

type RecipesOfSetProps = {
  filteredRecipeSetId?: string | null;
  /**
   * Used instead of a recipe set: recipes that the user has "created", "imported", marked as
   * "favorites", "cooked" or "viewed".
   */
  setType?: string;
  viewingUserId?: string;
  currentTimeOfDayContext?: string;
};

export const useRecipesOfSet = ({ filteredRecipeSetId, ...set }: RecipesOfSetProps) =>
  usePages(RECIPES_FOR_FILTERED_SET_QUERY, { ...set, filteredSetId: filteredRecipeSetId || null });

/** Reads the household's recipes for one plan category. */
export const useRecipesForPlanCategory = (planCategoryId: string) =>
  usePages(COMBINED_USER_RECIPE_SET_QUERY, { planCategoryId });

type Publisher = { publisher?: string | null; publisherUrl?: string | null };

export const usePublisherRecipes = (publisher: Publisher) =>
  usePages(PUBLISHER_RECIPES_QUERY, publisher);
