import { graphql, type ResultOf } from '../../core/data/graphql';
import { shoppingListGQL, unitGQL } from './listFields';

/** Has no variables, so that all callers share one cache entry. */
export const SHOPPING_LIST_QUERY = graphql(
  `
    query shoppingListQuery {
      shoppingList {
        ...shoppingList
      }
    }
  `,
  [shoppingListGQL],
);

export type ShoppingListNode = NonNullable<ResultOf<typeof SHOPPING_LIST_QUERY>['shoppingList']>;
export type ShoppingListItemNode = ShoppingListNode['shoppinglistitemSet']['edges'][number]['node'];
export type ShoppingListItemEdge = { node: ShoppingListItemNode };
export type ShoppingListRecipeEdge = ShoppingListNode['shoppinglistrecipeSet']['edges'][number];
export type ShoppingListRecipeNode = ShoppingListRecipeEdge['node'];

export const SHOPPING_LIST_BY_PLAN_ID_QUERY = graphql(
  `
    query shoppingListByPlanIdQuery($id: ID!) {
      shoppingListForPlan(id: $id) {
        ...shoppingList
      }
    }
  `,
  [shoppingListGQL],
);

export const SHOPPING_LIST_PRODUCT_QUERY = graphql(`
  query shoppingListProductQuery($productId: Int) {
    shoppingListProduct(productId: $productId) {
      id
      product {
        id
      }
    }
  }
`);

export const SHOPPING_LIST_RECIPE_ITEMS_QUERY = graphql(`
  query shoppingListRecipeItemsQuery($recipeId: ID) {
    shoppingListRecipeItems(recipeId: $recipeId) {
      totalCount
      edges {
        node {
          id
          title
          itemType
          quantity
          onTheList
          completed
          deleted
          unit {
            id
            name
            pluralName
            unitType
          }
          recipeIngredient {
            id
            baseIngredient
            rawIngredientString
            unitName
            imperialUnitQuantity
            unitType
            quantityInGramsOrMl
            coreIngredient {
              id
              name
              defaultProductId
              imageFile
            }
          }
        }
      }
    }
  }
`);

export type ShoppingListRecipeItemEdge = ResultOf<
  typeof SHOPPING_LIST_RECIPE_ITEMS_QUERY
>['shoppingListRecipeItems']['edges'][number];

export const RECOMMENDED_INGREDIENTS_QUERY = graphql(`
  query recommendedShoppingListIngredientsQuery {
    recommendedShoppingListIngredients {
      edges {
        node {
          id
          name
        }
      }
    }
  }
`);

export const SHOULD_TRIGGER_TRIP_COMPLETED_QUERY = graphql(`
  query shouldTriggerTripCompletedQuery {
    shouldTriggerTripCompleted
  }
`);

export const PRODUCT_PRICES_QUERY = graphql(`
  query productPricesQuery($productId: Int!) {
    productPrices(productId: $productId) {
      price
      store {
        id
        name
        imageLink
      }
    }
  }
`);

export const UNITS_QUERY = graphql(
  `
  query units {
    units {
      edges {
        node {
          ...unit
        }
      }
    }
  }
`,
  [unitGQL],
);
