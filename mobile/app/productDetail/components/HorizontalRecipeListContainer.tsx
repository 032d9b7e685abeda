import { useEffect } from 'react';
import { useWhen } from '../../components/hooks/useWhen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { logError } from '../../core/logging/log';
import { IngredientsAtHand } from '../../recipeSearch/components/IngredientsAtHand';
import { useOpenRecipe } from '../../recipeSearch/useOpenRecipe';
import { useRecipeSets } from '../../recipes/catalog/useRecipeSets';
import { HorizontalRecipeList, type RowListProps } from './HorizontalRecipeList';

type Props = RowListProps & {
  /** Shows only recipes with this ingredient. */
  coreIngredientName?: string;
  /** Shows one row with the recipes that the household can cook now. */
  singleCookNowSet?: boolean;
  publisher?: string;
  /** The kinds of rows: "COURSE", "CUISINE" or "DIET". By default, all of them. */
  filterTypes?: string[];
  /** Renders nothing while the rows are loading, and also if loading fails. */
  hideLoading?: boolean;
  /** Doesn't log a failure. */
  silentFail?: boolean;
  /**
   * For a list inside a scrolling screen: the user is near the end, so the next rows are loaded.
   */
  isEndNear?: boolean;
};

/** Shows recipes in rows with a common property, such as a course or a diet. */
export function HorizontalRecipeListContainer({
  coreIngredientName,
  singleCookNowSet,
  publisher,
  filterTypes,
  hideLoading,
  silentFail,
  isEndNear,
  ...list
}: Props) {
  const openRecipe = useOpenRecipe('HorizontalRecipeListContainer');
  const { cookNowFilter } = useRecipeFilters({});
  const sets = { coreIngredientName, singleCookNowSet, publisher, filterTypes, cookNowFilter };
  const rows = useRecipeSets(sets);
  const { data, error, refetch, readMore } = rows;

  useWhen(isEndNear, readMore);

  useEffect(() => {
    if (error && !silentFail) logError(error);
  }, [error, silentFail]);

  if (hideLoading && !data) return null;
  return (
    <WhenKnown query={rows}>
      {known => (
        <>
          <HorizontalRecipeList
            {...list}
            filteredRecipeSet={known}
            navToRecipeDetail={openRecipe}
            noFooter={Boolean(coreIngredientName || publisher)}
            readMore={readMore}
            refetch={refetch}
          />
          <IngredientsAtHand />
        </>
      )}
    </WhenKnown>
  );
}
