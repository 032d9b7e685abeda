/*
 * Defines the paged query for a collection's items and derives the type of one item from it. A
 * node has a field for a recipe and one for a product, so readers have to check which one is
 * filled. Pages hold 20 items unless the caller sends another number, and endCursor continues
 * after the previous page.
 */
import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { tileProductGQL } from '../../products/catalog/productFields';
import { recipeCardGQL } from '../../recipes/catalog/recipeFields';

/** Returns the recipes or products in one of the service's collections. */
export const COLLECTION_ITEMS_QUERY = graphql(
  `
    query collectionItemsQuery(
      $collectionId: ID
      $cookNow: Boolean
      $currentTimeOfDayContext: String
      $endCursor: String
      $first: Int = 20
    ) {
      collectionItems(
        first: $first
        after: $endCursor
        collectionId: $collectionId
        cookNow: $cookNow
        currentTimeOfDayContext: $currentTimeOfDayContext
      ) {
        edges {
          node {
            id
            recipe {
              ...recipeCard
              recipeimageSet {
                edges {
                  node {
                    id
                    imageFile
                    sourceUrl
                  }
                }
              }
            }
            product {
              ...tileProduct
            }
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [recipeCardGQL, pageInfoGQL, tileProductGQL],
);

/**
 * Taken from the query's result, so a field added to or removed from the query changes this type
 * too.
 */
export type CollectionItemEdge = ResultOf<
  typeof COLLECTION_ITEMS_QUERY
>['collectionItems']['edges'][number];
