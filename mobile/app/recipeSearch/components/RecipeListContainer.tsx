import { type ReactNode, useCallback, useEffect, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import {
  setFilteredRecipeCount,
  setLoadingFilteredResults,
} from '../../core/actions/recipeFilterActions';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { NavigationService } from '../../core/navigation/navigationService';
import { whyUnread } from '../../core/toast/failures';
import {
  type RecipeSearch,
  searchVariables,
  useUserRecipes,
} from '../../recipes/catalog/useUserRecipes';
import { useOpenRecipe } from '../useOpenRecipe';
import { IngredientsAtHand } from './IngredientsAtHand';
import {
  type RecipeGridList,
  type RecipeGridProps,
  RecipeListDynamicColumn,
} from './RecipeListDynamicColumn';
import { RecipeListFooter } from './RecipeListFooter';
import { RecipeListHeader } from './RecipeListHeader';

type GridProps = Omit<
  RecipeGridProps,
  'filteredRecipes' | 'readMore' | 'refetch' | 'header' | 'footer' | 'navToRecipeDetail'
> &
  Partial<Pick<RecipeGridProps, 'navToRecipeDetail'>>;

export type RecipeListProps = GridProps &
  Pick<RecipeSearch, 'recipeCollections'> & {
    filterReducerName?: string;
    searchQuery?: string;
    /** "PLAN" if the recipes are for a plan. */
    searchType?: string;
    /** Replaces the value of the filter slice. */
    cookNowFilterOverride?: boolean;
    toggleCookNow?: () => void;
    /** The caller shows the header above the list. */
    hideHeader?: boolean;
    TopHeader?: ReactNode;
    /** Shows the top header even if no recipes were found. */
    alwaysShowTopHeader?: boolean;
    /** Shown between the filters and the recipes. */
    BottomHeader?: ReactNode;
  };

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

/** Reads the recipes, and tells the filter slice whether they are known and whether that failed. */
function useResults(props: RecipeListProps) {
  const { searchType = 'RECIPE', searchQuery = '', recipeCollectionId, recipeCollections } = props;
  const dispatch = useDispatch();
  const filters = useRecipeFilters(props);
  const { filterReducerName } = filters;
  const search = {
    ...filters,
    cookNowFilter: props.cookNowFilterOverride ?? filters.cookNowFilter,
    recipeCollectionId,
    recipeCollections,
    searchTerm: searchQuery,
    searchType,
  };
  const found = useUserRecipes(search);
  const { isAnswered, error } = found;
  const hasFailed = !isAnswered && !!error && !found.loading;

  useEffect(() => {
    dispatch(setLoadingFilteredResults(!isAnswered && !hasFailed, filterReducerName));
    // Otherwise the number of the previous search would stay on screen.
    if (hasFailed) dispatch(setFilteredRecipeCount(null, filterReducerName));
  }, [dispatch, isAnswered, hasFailed, filterReducerName]);

  const userRecipes = isAnswered ? found.userRecipes : undefined;
  return { ...found, userRecipes, hasFailed, search };
}

/**
 * Opens the unfinished recipe with an explanation, because the user has been looking for others.
 */
const reviewImport = (recipeId: string) =>
  NavigationService.navigate('ReviewIngredientsContainer', {
    recipeId,
    hideTabNav: true,
    navFrom: 'unpublishedRecipe',
  });

/** Lists the recipes that match a search and the filters of one slice. */
export function RecipeListContainer(props: RecipeListProps) {
  const { searchQuery = '', toggleCookNow, hideHeader, TopHeader, alwaysShowTopHeader } = props;
  const openRecipe = useOpenRecipe('DynamicColumnRecipeListContainer');
  const { search, ...found } = useResults(props);
  const { cookNowFilter, searchTerm, filterReducerName, filterCount } = search;
  const { isAnswered, hasFailed, userRecipes, error, refetch, readMore } = found;
  const setRef = useTopOfResults(search, props.setRef);

  // Without results, the header shows the filters, so that they can be removed.
  const hasHeader = !isAnswered || !!userRecipes?.edges.length || filterCount > 0;
  const renderWithoutAnswer = () =>
    hasFailed ? <TryAgain onPress={refetch} reason={whyUnread(error)} /> : <Loading />;
  return (
    <>
      <RecipeListDynamicColumn
        navigateToReviewIngredientsContainer={reviewImport}
        navToRecipeDetail={openRecipe}
        onEndReachedThreshold={2}
        {...props}
        filteredRecipes={userRecipes}
        footer={
          userRecipes && (
            <RecipeListFooter
              cookNowFilter={cookNowFilter}
              filterCount={filterCount}
              pageInfo={userRecipes.pageInfo}
              searchTerm={searchTerm}
              toggleCookNow={toggleCookNow}
            />
          )
        }
        header={
          hideHeader ? undefined : (
            <>
              {(hasHeader || alwaysShowTopHeader) && TopHeader}
              {hasHeader && (
                <RecipeListHeader
                  cookNowFilter={cookNowFilter}
                  filterReducerName={filterReducerName}
                  submittedSearchQuery={searchQuery}
                />
              )}
              {hasHeader && props.BottomHeader}
            </>
          )
        }
        readMore={readMore}
        refetch={refetch}
        renderEmptyList={isAnswered ? props.renderEmptyList : renderWithoutAnswer}
        setRef={setRef}
      />
      {isAnswered && <IngredientsAtHand />}
    </>
  );
}
