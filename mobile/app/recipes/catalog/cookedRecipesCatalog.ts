import { graphql } from '../../core/data/graphql';

export const COOKED_RECIPE_QUERY = graphql(`
  query userCookedRecipesQuery(
    $recipeId: ID
    $timeSpent: Int
    $confirmed: Boolean
    $prompted: Boolean
    $forHousehold: Boolean
  ) {
    userCookedRecipes(
      recipeId: $recipeId
      timeSpent: $timeSpent
      confirmed: $confirmed
      prompted: $prompted
      forHousehold: $forHousehold
    ) {
      edges {
        node {
          recipe {
            id
            title
            imageFile
            smallImageFile
            coreIngredientIdList
          }
          user {
            id
          }
          confirmed
          timeSpent
          prompted
          recordedAt
        }
      }
    }
  }
`);

export const COOKED_RECIPE_MUTATION = graphql(`
  mutation cookedRecipeMutation(
    $recipeId: ID!
    $confirmed: Boolean!
    $prompted: Boolean
    $timeSpent: Int
    $planItemId: ID
  ) {
    cookedRecipeMutation(
      recipeId: $recipeId
      planItemId: $planItemId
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

/** Saves the answer to "Did you cook this?". */
export const UPDATE_COOKED_RECIPE_PROMPT = graphql(`
  mutation cookedRecipeMutationQuery($recipeId: ID, $confirmed: Boolean, $prompted: Boolean) {
    cookedRecipeMutation(recipeId: $recipeId, confirmed: $confirmed, prompted: $prompted) {
      cookedRecipe {
        id
        timeSpent
        confirmed
        prompted
      }
    }
  }
`);
