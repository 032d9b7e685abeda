import { useEffect, useEffectEvent } from 'react';
import { WhenKnown } from '../../components/common/WhenKnown';
import { useRecipeFilters } from '../../core/filters/withRecipeFilters';
import { logError } from '../../core/logging/log';
import { useRecipeSets } from '../../recipes/catalog/useRecipeSets';
import { useOpenRecipe } from '../useOpenRecipe';
import { HorizontalRecipeList, type RowListProps } from './HorizontalRecipeList';

type Props = RowListProps & {
  /** Only recipes with this ingredient. */
  coreIngredientName?: string;
  /** Only the recipes that the household can cook now, in one row. */
  singleCookNowSet?: boolean;
  publisher?: string;
  /** The kinds of rows, all of them when none is given: "COURSE", "CUISINE", "DIET". */
  filterTypes?: string[];
  /** Renders nothing while the rows load, and when they can't be loaded. */
  hideLoading?: boolean;
  /** Doesn't log that the rows couldn't be loaded. */
  silentFail?: boolean;
  /** For a list that moves with its screen: the user comes near the end of the screen. */
  isEndNear?: boolean;
};

/** Recipes in rows, sorted by what they have in common. */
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

  const onEndNear = useEffectEvent(readMore);
  useEffect(() => {
    if (isEndNear) onEndNear();
  }, [isEndNear]);

  useEffect(() => {
    if (error && !silentFail) logError(error);
  }, [error, silentFail]);

  if (hideLoading && !data) return null;
  return (
    <WhenKnown query={rows}>
      {known => (
        <HorizontalRecipeList
          {...list}
          filteredRecipeSet={known}
          navToRecipeDetail={openRecipe}
          noFooter={Boolean(coreIngredientName || publisher)}
          readMore={readMore}
          refetch={refetch}
        />
      )}
    </WhenKnown>
  );
}
