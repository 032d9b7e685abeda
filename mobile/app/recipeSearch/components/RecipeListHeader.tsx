import type { StyleProp, ViewStyle } from 'react-native';
import { useUser } from '../../core/user/useUser';
import { AddIngredientsHeader } from './AddIngredientsHeader';
import { NewHouseholdRecipesContainer } from './NewHouseholdRecipesContainer';
import { SuggestedRecipeFilterContainer } from './SuggestedRecipeFilterContainer';

/** With fewer ingredients, the pantry alone allows few recipes. */
const INGREDIENTS_OF_A_FULL_PANTRY = 150;

type Props = {
  cookNowFilter?: boolean;
  /** Empty until the user has searched. */
  submittedSearchQuery?: string;
  filterReducerName?: string;
  filtersStyle?: StyleProp<ViewStyle>;
};

/** Shown above a list of recipes. It tells how they were chosen, and how to get better ones. */
export function RecipeListHeader({
  cookNowFilter,
  submittedSearchQuery,
  filterReducerName,
  filtersStyle,
}: Props) {
  const household = useUser()?.household;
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
