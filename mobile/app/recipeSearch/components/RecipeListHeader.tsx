import type { StyleProp, ViewStyle } from 'react-native';
import { useUser } from '../../core/user/withUser';
import { AddIngredientsHeader } from './AddIngredientsHeader';
import { NewHouseholdRecipesContainer } from './NewHouseholdRecipesContainer';
import { SuggestedRecipeFilterContainer } from './SuggestedRecipeFilterContainer';

/** With fewer ingredients there is little to cook from the pantry alone. */
const INGREDIENTS_OF_A_FULL_PANTRY = 150;

type Props = {
  cookNowFilter?: boolean;
  /** Empty on a screen that can search and hasn't yet. */
  submittedSearchQuery?: string;
  filterReducerName?: string;
  filtersStyle?: StyleProp<ViewStyle>;
};

/** Above a list of recipes: what it is based on, and what would make it better. */
export function RecipeListHeader({
  cookNowFilter,
  submittedSearchQuery,
  filterReducerName,
  filtersStyle,
}: Props) {
  const household = useUser().userQuery.data?.me?.household;
  const lacksIngredients =
    !!household &&
    !household.recalculatingRecipes &&
    (household.coreIngredientCount ?? 0) < INGREDIENTS_OF_A_FULL_PANTRY;
  return (
    <>
      {submittedSearchQuery === '' && <NewHouseholdRecipesContainer />}
      {cookNowFilter && lacksIngredients ? (
        <AddIngredientsHeader />
      ) : (
        <SuggestedRecipeFilterContainer
          filterReducerName={filterReducerName}
          filtersStyle={filtersStyle}
          pantryCount={household?.pantryCount ?? 0}
        />
      )}
    </>
  );
}
