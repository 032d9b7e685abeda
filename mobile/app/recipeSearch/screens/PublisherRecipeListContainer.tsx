import type { ScreenProps } from '../../core/navigation/routeParams';
import { usePublisherRecipes } from '../../recipes/catalog/useRecipeSets';
import { RecipeSet } from '../components/RecipeSet';

export default function PublisherRecipeListContainer({
  route,
}: ScreenProps<'PublisherRecipeListContainer'>) {
  const { publisher, publisherUrl } = route.params ?? {};
  return (
    <RecipeSet
      recipes={usePublisherRecipes({ publisher, publisherUrl })}
      screen="PublisherRecipeListContainer"
      title={publisher || publisherUrl || ''}
    />
  );
}
