import { graphql } from '../../core/graphql/graphql';

/** The active collections without their recipes. */
export const RECIPE_COLLECTIONS_META_QUERY = graphql(`
  query householdRecipeCollectionsQuery($endCursor: String) {
    householdRecipeCollections(first: 100, isActive: true, after: $endCursor) {
      edges {
        node {
          id
          name
          recipeCount
          isActive
          isDefault
        }
      }
    }
  }
`);
