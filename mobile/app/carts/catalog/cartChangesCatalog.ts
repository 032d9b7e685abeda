import { graphql } from '../../core/data/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';

export const EDIT_CART_ITEM_MUTATION = graphql(`
  mutation editShoppingCartItemMutation(
    $cartId: ID!
    $itemId: ID!
    $quantity: Int!
    $shownQuantity: Int
    $increaseSlItemsQuantity: Boolean
  ) {
    editShoppingCartItem(
      cartId: $cartId
      itemId: $itemId
      quantity: $quantity
      shownQuantity: $shownQuantity
      increaseSlItemsQuantity: $increaseSlItemsQuantity
    ) {
      success
      message
    }
  }
`);

export const DELETE_CART_ITEM_MUTATION = graphql(`
  mutation deleteShoppingCartItemMutation($cartId: ID!, $itemId: ID!) {
    deleteShoppingCartItem(cartId: $cartId, itemId: $itemId) {
      success
      message
    }
  }
`);

export const ADD_CART_ITEM_MUTATION = graphql(`
  mutation addShoppingCartItemMutation($cartId: ID!, $itemId: ID!) {
    addShoppingCartItem(cartId: $cartId, itemId: $itemId) {
      success
      message
    }
  }
`);

export const CHANGE_CART_LOCATION_MUTATION = graphql(`
  mutation changeShoppingCartLocationMutation($cartId: ID!, $locationId: ID!) {
    changeShoppingCartLocation(cartId: $cartId, locationId: $locationId) {
      success
      message
    }
  }
`);

export const ADD_MANUAL_CART_ITEM_MUTATION = graphql(`
  mutation addManualShoppingCartItemMutation($cartId: ID!, $productId: ID!, $price: Float!) {
    addManualShoppingCartItem(cartId: $cartId, productId: $productId, price: $price) {
      message
      success
    }
  }
`);

export const DELETE_MANUAL_CART_ITEM_MUTATION = graphql(`
  mutation deleteManualShoppingCartItemMutation($cartId: ID!, $itemId: ID!) {
    deleteManualShoppingCartItem(cartId: $cartId, itemId: $itemId) {
      message
      success
    }
  }
`);

export const SWAP_SHOPPING_CART_ITEM_MUTATION = graphql(`
  mutation swapShoppingCartItemMutation(
    $cartId: ID!
    $itemId: ID!
    $productId: ID!
    $price: Float!
    $retailerOfferid: String
  ) {
    swapShoppingCartItem(
      cartId: $cartId
      itemId: $itemId
      productId: $productId
      price: $price
      retailerOfferid: $retailerOfferid
    ) {
      message
      success
    }
  }
`);

export const SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION = graphql(`
  mutation swapShoppingCartMissingItemMutation(
    $cartId: ID!
    $slItemId: ID!
    $productId: ID!
    $price: Float!
    $retailerOfferid: String
  ) {
    swapShoppingCartMissingItem(
      cartId: $cartId
      slItemId: $slItemId
      productId: $productId
      price: $price
      retailerOfferid: $retailerOfferid
    ) {
      message
      success
    }
  }
`);

export const TRANSFER_CART_MUTATION = graphql(
  `
  mutation transferCart($accessToken: String!, $cartId: ID!, $keepItems: Boolean) {
    transferCart(accessToken: $accessToken, cartId: $cartId, keepItems: $keepItems) {
      message
      success
      itemsNotTransferred {
        id
        product {
          ...productSummary
        }
      }
    }
  }
`,
  [productSummaryGQL],
);

export const MARK_CART_AS_TRANSFERRED_MUTATION = graphql(`
  mutation markCartAsTransferred($cartId: ID!) {
    markCartAsTransferred(cartId: $cartId) {
      message
      success
    }
  }
`);

export const CHECKOUT_CART_MANUALLY_MUTATION = graphql(`
  mutation checkoutCartManually($cartId: ID!, $slItemIds: [ID]) {
    checkoutCartManually(cartId: $cartId, slItemIds: $slItemIds) {
      message
      success
    }
  }
`);
