import type { VariablesOf } from '../../core/graphql/graphql';
import { pagedQuery } from '../../core/graphql/pagedQuery';
import { useQuery } from '../../core/graphql/useQuery';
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

/** Sets of recipes, each of which fills one row. */
export function useRecipeSets({
  coreIngredientName,
  cookNowFilter,
  singleCookNowSet,
  filterTypes,
  publisher,
}: RecipeSetsProps) {
  const query = useQuery(FILTERED_RECIPE_SET_QUERY, {
    variables: {
      coreIngredientName,
      cookNowFilter,
      singleCookNowSet,
      filterTypes,
      searchTerm: publisher,
    },
  });
  const filteredRecipeSet = query.data?.filteredRecipeSet;
  return { filteredRecipeSet, ...pagedQuery(query, filteredRecipeSet) };
}

type RecipesOfSetProps = {
  filteredRecipeSetId?: string | null;
  /** Without a set: "created", "imported", "favorites", "cooked" or "viewed" by … */
  setType?: string;
  viewingUserId?: string;
  currentTimeOfDayContext?: string;
};

export function useRecipesOfSet({
  filteredRecipeSetId,
  setType,
  viewingUserId,
  currentTimeOfDayContext,
}: RecipesOfSetProps) {
  const query = useQuery(RECIPES_FOR_FILTERED_SET_QUERY, {
    variables: {
      filteredSetId: filteredRecipeSetId || null,
      setType,
      viewingUserId,
      currentTimeOfDayContext,
    },
  });
  const recipesForFilteredRecipeSet = query.data?.recipesForFilteredRecipeSet;
  return { recipesForFilteredRecipeSet, ...pagedQuery(query, recipesForFilteredRecipeSet) };
}

/** Recipes of the household for one category of a plan. */
export function useRecipesForPlanCategory({ planCategoryId }: { planCategoryId?: string }) {
  const query = useQuery(COMBINED_USER_RECIPE_SET_QUERY, { variables: { planCategoryId } });
  const combinedUserRecipeSet = query.data?.combinedUserRecipeSet;
  return { combinedUserRecipeSet, ...pagedQuery(query, combinedUserRecipeSet) };
}

type Publisher = { publisher?: string | null; publisherUrl?: string | null };

export function usePublisherRecipes({ publisher, publisherUrl }: Publisher) {
  const query = useQuery(PUBLISHER_RECIPES_QUERY, { variables: { publisher, publisherUrl } });
  const publisherRecipes = query.data?.publisherRecipes;
  return { publisherRecipes, ...pagedQuery(query, publisherRecipes) };
}
