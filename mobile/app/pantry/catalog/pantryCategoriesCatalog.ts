import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { pantryProductGQL } from '../../products/catalog/productFields';
import {
  freezerDatesGQL,
  purchaseCategoriesGQL,
  purchaseStateGQL,
} from '../../products/catalog/purchaseFields';

export const HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY = graphql(
  `
    query householdPantryAllCategoriesQuery($endCursor: String, $isActive: Boolean) {
      householdPantryCategories(first: 100, after: $endCursor, isActive: $isActive) {
        edges {
          node {
            id
            name
            isActive
            isDefault
            position
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [pageInfoGQL],
);

export type EditableCategoryEdge = ResultOf<
  typeof HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY
>['householdPantryCategories']['edges'][number];

export const HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY = graphql(
  `
    query householdPurchasesForPantryCategoryQuery(
      $endCursor: String
      $categoryId: ID!
      $sortType: String
      $first: Int = 30
    ) {
      householdPurchasesForPantryCategory(
        first: $first
        after: $endCursor
        categoryId: $categoryId
        sortType: $sortType
      ) {
        edges {
          node {
            ...purchaseState
            ...freezerDates
            product {
              ...pantryProduct
            }
            ...purchaseCategories
          }
        }
        pageInfo {
          ...pageInfo
        }
        totalCount
      }
    }
  `,
  [purchaseStateGQL, freezerDatesGQL, pantryProductGQL, purchaseCategoriesGQL, pageInfoGQL],
);

export const ADD_CATEGORY_MUTATION = graphql(`
  mutation addCategoryMutation(
    $name: String!
    $position: Int
    $isActive: Boolean
    $seenSecondsAgo: Float
  ) {
    addCategory(
      name: $name
      position: $position
      isActive: $isActive
      seenSecondsAgo: $seenSecondsAgo
    ) {
      success
      message
      categoryId
    }
  }
`);

export const EDIT_CATEGORY_MUTATION = graphql(`
  mutation editCategoryMutation(
    $categoryId: ID!
    $name: String
    $position: Int
    $isActive: Boolean
  ) {
    editCategory(categoryId: $categoryId, name: $name, position: $position, isActive: $isActive) {
      success
      message
    }
  }
`);

export const DELETE_CATEGORY_MUTATION = graphql(`
  mutation deleteCategoryMutation($categoryId: ID!) {
    deleteCategory(categoryId: $categoryId) {
      success
      message
    }
  }
`);

export const EDIT_CATEGORIES_MUTATION = graphql(`
  mutation editCategoriesMutation($orderedCategoriesIds: [ID], $shownCategoriesIds: [ID!]) {
    editCategories(
      orderedCategoriesIds: $orderedCategoriesIds
      shownCategoriesIds: $shownCategoriesIds
    ) {
      success
      message
    }
  }
`);

export const SET_PURCHASE_CATEGORIES_MUTATION = graphql(`
  mutation setPurchaseCategoriesMutation(
    $purchaseId: ID
    $categoryIds: [ID]
    $shownCategoryIds: [ID!]
    $purchaseList: [ID]
  ) {
    setPurchaseCategories(
      purchaseId: $purchaseId
      categoryIds: $categoryIds
      shownCategoryIds: $shownCategoryIds
      purchaseList: $purchaseList
    ) {
      success
      message
    }
  }
`);
