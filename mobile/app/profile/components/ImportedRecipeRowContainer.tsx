import { useSelector } from 'react-redux';
import {
  RecipeRowContainer,
  type RecipeRowProps,
} from '../../recipeSearch/components/RecipeRowContainer';
import { getRecipeState } from '../../recipes/recipeState';

type Props = Omit<RecipeRowProps, 'title' | 'setType' | 'loadingImportRecipeIds'>;

/** Shows the recipes that a user has imported, including those that are still being imported. */
export function ImportedRecipeRowContainer(props: Props) {
  const { loadingImportRecipeIds } = useSelector(getRecipeState);
  return (
    <RecipeRowContainer
      {...props}
      loadingImportRecipeIds={loadingImportRecipeIds}
      setType="imported"
      title="Imported Recipes"
    />
  );
}
