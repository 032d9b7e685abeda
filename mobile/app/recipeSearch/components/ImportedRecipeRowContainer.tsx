import { RecipeRowContainer, type RecipeRowProps } from './RecipeRowContainer';

/** The recipes that a user has imported. */
export const ImportedRecipeRowContainer = (props: Omit<RecipeRowProps, 'title' | 'setType'>) => (
  <RecipeRowContainer {...props} setType="imported" title="Imported Recipes" />
);
