import { useCallback, useEffect, useRef } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { useCarts } from '../../carts/catalog/withCarts';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import {
  setFilteredRecipeCount,
  setLoadingFilteredResults,
} from '../../core/actions/recipeFilterActions';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import type { RootState } from '../../core/store/state';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/withIngredients';
import {
  type RecipeSearch,
  searchVariables,
  useUserRecipes,
} from '../../recipes/catalog/useUserRecipes';
import { useOpenRecipe } from '../useOpenRecipe';
import {
  type RecipeGridList,
  type RecipeGridProps,
  RecipeListDynamicColumn,
} from './RecipeListDynamicColumn';

type Restrictions = Pick<
  RecipeSearch,
  | 'favoritesFilter'
  | 'createdImportedFilter'
  | 'recipeCollectionId'
  | 'recipeCollections'
  | 'relatedRecipeId'
>;

type GridProps = Omit<
  RecipeGridProps,
  'filteredRecipes' | 'readMore' | 'refetch' | 'loading' | 'filterCount' | 'cookNowFilter'
>;

export type RecipeListProps = GridProps &
  Restrictions & {
    /** "PLAN" if the recipes are for a plan. */
    searchType?: string;
    /** Replaces the value of the filter slice. */
    cookNowFilterOverride?: boolean;
    /**
     * Shows the header while filters are active, even without results, so that they can be removed.
     */
    showHeaderWhenFilters?: boolean;
  };

/**
 * Loads the pantry and the carts, which the cards need to count the available ingredients. This
 * waits until the recipes are on screen.
 */
function IngredientsAtHand() {
  const isPantryKnown = useSelector(({ household }: RootState) => household.hash !== null);
  useEffect(() => {
    // Later, the query itself notices changes.
    if (!isPantryKnown) refreshHouseholdCoreIngredients();
  }, [isPantryKnown]);
  useCarts();
  return null;
}

/** Scrolls the list back to its top when it shows the results of another search. */
function useTopOfResults(search: RecipeSearch, setRef: RecipeGridProps['setRef']) {
  const list = useRef<RecipeGridList>(null);
  const question = JSON.stringify(searchVariables(search));
  const shownQuestion = useRef(question);
  useEffect(() => {
    if (question === shownQuestion.current) return;
    shownQuestion.current = question;
    list.current?.scrollToOffset({ animated: false, offset: 0 });
  }, [question]);
  return useCallback(
    (mounted: RecipeGridList | null) => {
      list.current = mounted;
      setRef?.(mounted);
    },
    [setRef],
  );
}

/** Lists the recipes that match a search and the filters of one slice. */
export function RecipeListContainer({
  searchType = 'RECIPE',
  searchQuery = '',
  cookNowFilterOverride,
  showHeaderWhenFilters,
  favoritesFilter,
  createdImportedFilter,
  recipeCollectionId,
  recipeCollections,
  relatedRecipeId,
  ...grid
}: RecipeListProps) {
  const openRecipe = useOpenRecipe('DynamicColumnRecipeListContainer');
  const dispatch = useDispatch();
  const filters = useRecipeFilters(grid);
  const { filterReducerName, filterCount } = filters;
  const searchTerm = searchQuery || filters.searchTerm;
  const cookNowFilter = cookNowFilterOverride ?? filters.cookNowFilter;
  const search = {
    ...filters,
    cookNowFilter,
    createdImportedFilter,
    favoritesFilter,
    recipeCollectionId,
    recipeCollections,
    relatedRecipeId,
    searchTerm,
    searchType,
  };
  const found = useUserRecipes(search);
  const setRef = useTopOfResults(search, grid.setRef);
  const { isAnswered, error, refetch, readMore } = found;
  const userRecipes = isAnswered ? found.userRecipes : undefined;
  const hasFailed = !isAnswered && !!error && !found.loading;

  useEffect(() => {
    dispatch(setLoadingFilteredResults(!isAnswered && !hasFailed, filterReducerName));
    // Otherwise the number of the previous search would stay on screen.
    if (hasFailed) dispatch(setFilteredRecipeCount(null, filterReducerName));
  }, [dispatch, isAnswered, hasFailed, filterReducerName]);

  const renderWithoutAnswer = () => (hasFailed ? <TryAgain onPress={refetch} /> : <Loading />);
  return (
    <>
      <RecipeListDynamicColumn
        navToRecipeDetail={openRecipe}
        onEndReachedThreshold={2}
        {...grid}
        cookNowFilter={cookNowFilter}
        filterCount={filterCount}
        filteredRecipes={userRecipes}
        filterReducerName={filterReducerName}
        recipeCollectionId={recipeCollectionId}
        readMore={readMore}
        refetch={refetch}
        relatedRecipeId={relatedRecipeId}
        renderEmptyList={isAnswered ? grid.renderEmptyList : renderWithoutAnswer}
        searchQuery={searchQuery}
        searchTerm={searchTerm}
        setRef={setRef}
        showHeader={!isAnswered || (showHeaderWhenFilters && filterCount > 0)}
      />
      {isAnswered && <IngredientsAtHand />}
    </>
  );
}
