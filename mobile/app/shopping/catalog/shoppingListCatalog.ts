import { graphql, type ResultOf } from '../../core/graphql/graphql';

/** Without variables, so that every reader of the list shares one cache entry. */
export const SHOPPING_LIST_QUERY = graphql(`
  query shoppingListQuery {
    shoppingList {
      id
      shoppinglistitemSet {
        totalCount
        edges {
          node {
            id
            title
            itemType
            quantity
            onTheList
            completed
            createdAt
            product {
              id
              productName
              weight
              largeImageFile
            }
          }
        }
      }
    }
  }
`);

export type ShoppingListItemNode = NonNullable<
  ResultOf<typeof SHOPPING_LIST_QUERY>['shoppingList']
>['shoppinglistitemSet']['edges'][number]['node'];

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

export const ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addProductsToShoppingListMutation(
    $productIds: [ID]
    $purchaseCategoryFilter: String
    $addAllPurchases: Boolean
  ) {
    addProductsToShoppingList(
      productIds: $productIds
      purchaseCategoryFilter: $purchaseCategoryFilter
      addAllPurchases: $addAllPurchases
    ) {
      success
      message
      itemIds
    }
  }
`);

export const ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addManualStringShoppingListItemMutation($manualString: String!) {
    addManualStringShoppingListItem(manualString: $manualString) {
      success
      message
    }
  }
`);

export const UPDATE_SHOPPING_LIST_ITEMS_MUTATION = graphql(`
  mutation updateShoppingListItemsMutation(
    $itemIds: [ID]
    $title: String
    $quantity: Float
    $unit: String
    $category: String
  ) {
    updateShoppingListItems(
      itemIds: $itemIds
      title: $title
      quantity: $quantity
      unit: $unit
      category: $category
    ) {
      success
      message
    }
  }
`);

export const DELETE_SHOPPING_LIST_ITEMS_MUTATION = graphql(`
  mutation deleteShoppingListItemsMutation($itemIds: [ID]) {
    deleteShoppingListItems(itemIds: $itemIds) {
      success
      message
    }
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

export const UNITS_QUERY = graphql(`
  query units {
    units {
      edges {
        node {
          id
          name
          pluralName
        }
      }
    }
  }
`);
