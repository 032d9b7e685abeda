import { graphql, type ResultOf } from '../../core/data/graphql';
import { productSummaryGQL } from './productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from './purchaseFields';

const ingredientCategoryGQL = graphql(`
  fragment ingredientCategory on CoreIngredientNode {
    defaultCategory {
      id
      name
      parent {
        id
        name
      }
    }
  }
`);

/** The fields of a purchase that recipes use. */
export const heldPurchaseGQL = graphql(
  `
    fragment heldPurchase on PurchaseNode {
      ...purchaseState
      product {
        ...productSummary
        category {
          id
          canExpire
          name
        }
        coreIngredient {
          id
          name
        }
      }
      ...purchaseCategories
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL],
);

const householdCoreIngredientGQL = graphql(
  `
    fragment householdCoreIngredient on HouseholdCoreIngredientWithPurchaseNode {
      id
      ingredient {
        id
        name
        recipeIngredientCount
        ...ingredientCategory
      }
      isSubstitute
      substitutionLevel
      exactMatchCount
      substitutionMatchCount
      purchase {
        ...heldPurchase
      }
      nextMatches {
        purchaseId
        substitutionLevel
      }
    }
  `,
  [ingredientCategoryGQL, heldPurchaseGQL],
);

// Keep this operation name, because `interceptRequestResponse` looks for it.
export const HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY = graphql(
  `
    query householdPurchasesForAllCoreIngredientsQuery {
      householdPurchasesForAllCoreIngredients {
        edges {
          node {
            ...householdCoreIngredient
          }
        }
      }
    }
  `,
  [householdCoreIngredientGQL],
);

export type HouseholdCoreIngredientEdge = ResultOf<
  typeof HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY
>['householdPurchasesForAllCoreIngredients']['edges'][number];

export const SET_PREFERRED_PRODUCT_MUTATION = graphql(`
  mutation setPreferredProductMutation($coreIngredientId: ID!, $preferredProductId: ID) {
    setPreferredProduct(
      coreIngredientId: $coreIngredientId
      preferredProductId: $preferredProductId
    ) {
      message
      success
    }
  }
`);

export const QUERY_CORE_INGREDIENTS = graphql(`
  query queryCoreIngredents {
    allIngredients {
      edges {
        node {
          id
          name
          isRecipeIngredient
        }
      }
    }
  }
`);

export const QUERY_CORE_INGREDIENTS_WITH_CATEGORY = graphql(
  `
    query coreIngredientsWithCategoryQuery {
      allIngredients {
        edges {
          node {
            id
            name
            isRecipeIngredient
            recipeIngredientCount
            ...ingredientCategory
          }
        }
      }
    }
  `,
  [ingredientCategoryGQL],
);

export const ADD_DISLIKED_INGREDIENTS_MUTATION = graphql(`
  mutation addDislikedIngredientsMutation($ingredientIds: [ID]!) {
    addDislikedIngredients(ingredientIds: $ingredientIds) {
      success
      message
    }
  }
`);

export const REMOVE_DISLIKED_INGREDIENTS_MUTATION = graphql(`
  mutation removeDislikedIngredientsMutation($ingredientIds: [ID]) {
    removeDislikedIngredients(ingredientIds: $ingredientIds) {
      success
      message
    }
  }
`);
