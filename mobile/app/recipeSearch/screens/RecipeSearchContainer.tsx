import {
  setRecipesListRef,
  setRecipesListYOffset,
} from '../../components/common/ListScrollRegistry';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TabRecipesSearchContainer } from '../components/TabRecipesSearchContainer';

/** The COOK tab. */
export default function RecipeSearchContainer({ route }: ScreenProps<'RecipeSearchContainer'>) {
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
