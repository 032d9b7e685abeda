import { graphql, type ResultOf } from '../../core/data/graphql';

export const IMPORT_RECIPE_MUTATION = graphql(`
  mutation importRecipe($sourceUrl: String) {
    importRecipe(sourceUrl: $sourceUrl) {
      created
      recipe {
        id
        title
        imageFile
        smallImageFile
        imageUrl
        loading
      }
      success
      message
    }
  }
`);

export type ImportedRecipe = NonNullable<
  NonNullable<ResultOf<typeof IMPORT_RECIPE_MUTATION>['importRecipe']>['recipe']
>;

export const COPY_RECIPE_MUTATION = graphql(`
  mutation copyRecipe($recipeId: ID!) {
    copyRecipe(recipeId: $recipeId) {
      recipe {
        id
      }
      success
      message
    }
  }
`);

export const DELETE_RECIPE_MUTATION = graphql(`
  mutation deleteRecipeMutation($recipeId: ID!) {
    deleteRecipe(recipeId: $recipeId) {
      success
      message
    }
  }
`);

export const DELETE_RECIPE_IMPORT_MUTATION = graphql(`
  mutation deleteRecipeImportMutation($recipeId: ID!) {
    deleteRecipeImport(recipeId: $recipeId) {
      success
      message
    }
  }
`);
