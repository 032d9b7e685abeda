import {
  setRecipesListRef,
  setRecipesListYOffset,
} from '../../components/lists/ListScrollRegistry';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { withRecipeZoomNavigationAnimationParent } from '../../recipes/transitions/withRecipeZoomNavigationAnimationParent';
import { TabRecipesSearchContainer } from '../components/TabRecipesSearchContainer';

/** The COOK tab. */
function RecipeSearchContainer({ route }: ScreenProps<'RecipeSearchContainer'>) {
  return (
    <TabRecipesSearchContainer
      {...route.params}
      filterReducerName="recipeFilter"
      onScroll={setRecipesListYOffset}
      searchType="RECIPE"
      setRef={setRecipesListRef}
    />
  );
}

export default withRecipeZoomNavigationAnimationParent(RecipeSearchContainer);
