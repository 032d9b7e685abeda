import { useSelector } from 'react-redux';
import { getRecipeState } from '../../recipes/recipeState';
import { RecipeRowContainer, type RecipeRowProps } from './RecipeRowContainer';

type Props = Omit<RecipeRowProps, 'title' | 'setType' | 'loadingImportRecipeIds'>;

/** The recipes that a user has imported, and those that are just arriving. */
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
