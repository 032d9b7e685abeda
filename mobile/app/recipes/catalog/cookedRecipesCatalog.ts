import { graphql } from '../../core/graphql/graphql';

export const COOKED_RECIPE_MUTATION = graphql(`
  mutation cookedRecipeMutation(
    $recipeId: ID!
    $confirmed: Boolean!
    $prompted: Boolean
    $timeSpent: Int
  ) {
    cookedRecipeMutation(
      recipeId: $recipeId
      confirmed: $confirmed
      prompted: $prompted
      timeSpent: $timeSpent
    ) {
      cookedRecipe {
        id
      }
      message
    }
  }
`);
