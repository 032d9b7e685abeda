import type { ScreenProps } from '../../core/navigation/routeParams';
import { useRecipesOfSet } from '../../recipes/catalog/useRecipeSets';
import { RecipeSet } from '../components/RecipeSet';

export default function FilteredRecipeSetContainer({
  route,
}: ScreenProps<'FilteredRecipeSetContainer'>) {
  const {
    filteredRecipeSetTitle = '',
    filteredRecipeSetId,
    setType,
    viewingUserId,
  } = route.params ?? {};
  const recipes = useRecipesOfSet({
    filteredRecipeSetId,
    ...(setType && { setType, viewingUserId }),
  });
  return (
    <RecipeSet
      recipes={recipes}
      screen="DynamicColumnFilteredRecipeSetContainer"
      title={filteredRecipeSetTitle}
    />
  );
}
