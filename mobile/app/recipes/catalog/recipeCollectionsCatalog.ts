import { graphql, type ResultOf } from '../../core/data/graphql';

/** The visible collections, with the pictures of their first recipes. */
export const RECIPE_COLLECTIONS_QUERY = graphql(`
  query householdRecipeCollectionsQuery($endCursor: String, $firstRecipes: Int) {
    householdRecipeCollections(
      first: 100
      isActive: true
      after: $endCursor
      firstRecipes: $firstRecipes
    ) {
      edges {
        node {
          id
          name
          position
          isActive
          isDefault
          recipeCount
          hiddenRecipeCount
          recipeIds
          recipecollectionitemSet {
            edges {
              node {
                id
                recipe {
                  id
                  imageFile
                  smallImageFile
                }
              }
            }
          }
        }
      }
    }
    hiddenSavedRecipeIds
  }
`);

/**
 * All lists of collections use these variables, because others would create a separate cache entry.
 */
export const RECIPE_COLLECTIONS = {
  query: RECIPE_COLLECTIONS_QUERY,
  variables: { firstRecipes: 3 },
};

export type RecipeCollectionEdge = ResultOf<
  typeof RECIPE_COLLECTIONS_QUERY
>['householdRecipeCollections']['edges'][number];

export const SAVED_RECIPE_COUNT_QUERY = graphql(`
  query savedRecipeCount {
    savedRecipeCount
  }
`);

/** All collections, including hidden ones. */
export const ALL_RECIPE_COLLECTIONS_QUERY = graphql(`
  query householdRecipeCollectionsQuery {
    householdRecipeCollections(first: 999) {
      edges {
        node {
          id
          name
          position
          isActive
          isDefault
        }
      }
    }
  }
`);

export const ADD_RECIPE_COLLECTION_MUTATION = graphql(`
  mutation addRecipeCollectionMutation(
    $name: String!
    $position: Int
    $isActive: Boolean
    $seenSecondsAgo: Float
  ) {
    addRecipeCollection(
      name: $name
      position: $position
      isActive: $isActive
      seenSecondsAgo: $seenSecondsAgo
    ) {
      success
      message
      recipeCollection {
        id
        name
      }
    }
  }
`);

export const EDIT_RECIPE_COLLECTION_MUTATION = graphql(`
  mutation editRecipeCollectionMutation(
    $collectionId: ID!
    $name: String
    $position: Int
    $isActive: Boolean
  ) {
    editRecipeCollection(
      collectionId: $collectionId
      name: $name
      position: $position
      isActive: $isActive
    ) {
      success
      message
    }
  }
`);

export const EDIT_RECIPE_COLLECTIONS_MUTATION = graphql(`
  mutation editRecipeCollectionsMutation(
    $orderedCollectionsIds: [ID]
    $shownCollectionsIds: [ID!]
  ) {
    editRecipeCollections(
      orderedCollectionsIds: $orderedCollectionsIds
      shownCollectionsIds: $shownCollectionsIds
    ) {
      success
      message
    }
  }
`);

export const DELETE_RECIPE_COLLECTION_MUTATION = graphql(`
  mutation deleteRecipeCollectionMutation($collectionId: ID!, $seenSecondsAgo: Float) {
    deleteRecipeCollection(collectionId: $collectionId, seenSecondsAgo: $seenSecondsAgo) {
      success
      message
    }
  }
`);

export const ADD_TO_RECIPE_COLLECTION_MUTATION = graphql(`
  mutation addToRecipeCollectionMutation($recipeId: ID!, $collectionId: ID!) {
    addToRecipeCollection(recipeId: $recipeId, collectionId: $collectionId) {
      success
      message
    }
  }
`);

export const DELETE_FROM_RECIPE_COLLECTION_MUTATION = graphql(`
  mutation deleteFromRecipeCollectionMutation($recipeId: ID!, $collectionId: ID!) {
    deleteFromRecipeCollection(recipeId: $recipeId, collectionId: $collectionId) {
      success
      message
    }
  }
`);
