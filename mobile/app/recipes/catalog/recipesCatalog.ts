import { graphql } from '../../core/graphql/graphql';

export const RECIPE_QUERY = graphql(`
  query recipeQuery($id: ID!) {
    recipe(id: $id) {
      id
      title
      publisher
      coreIngredientIdList
    }
  }
`);
