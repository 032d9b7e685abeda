import { graphql, type ResultOf } from '../../core/data/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';

// Keep these operation names: `interceptRequestResponse` copies the answers into the store by name.

const cartStoreGQL = graphql(`
  fragment cartStore on StoreNode {
    id
    name
    imageLink
    loginUrl
    url
    nativeCheckoutEnabled
    locationsAvailable
    locationless
    nativeWebviewConnectEnabled
    nativeWebviewImportEnabled
  }
`);

export const storeAddressGQL = graphql(`
  fragment storeAddress on StoreLocationNode {
    id
    name
    zipCode
    address
    city
    state
  }
`);

const cartLocationGQL = graphql(
  `
  fragment cartLocation on StoreLocationNode {
    ...storeAddress
    hasDelivery
    hasPickup
    storeIdNumber
    targetStoreIdNumber
    divisionNumber
    minAmountForCheckout
    timeZone
  }
`,
  [storeAddressGQL],
);

const cartLineGQL = graphql(`
  fragment cartLine on ShoppingCartItemNode {
    id
    price
    discount
    quantity
    title
    inTheCart
    swapped
    manuallyRemoved
    uncertain
    allergens
    retailerOfferid
    product {
      id
      productName
      largeImageFile
      quantityInGramsOrMl
      defaultUnit {
        id
        name
        unitType
      }
      category {
        id
        parent {
          id
        }
      }
    }
    shoppingCartItemShoppingListItems {
      edges {
        node {
          id
          quantity
          itemType
          title
          createdAt
          quantityInGramsOrMl
          quantityInBag
          group {
            id
            coreIngredient {
              id
              name
            }
          }
          unit {
            id
            name
            pluralName
            unitType
          }
          coreIngredient {
            id
            gramsOfPiece
            defaultUnit {
              id
              name
              unitType
            }
          }
          product {
            id
            productName
            weight
            largeImageFile
            quantityInGramsOrMl
            default
          }
        }
      }
    }
  }
`);

const cartCardGQL = graphql(
  `
    fragment cartCard on ShoppingCartNode {
      id
      totalPrice
      coveredItemIds
      cartType
      checkedOut
      coreIngredientIdList
      transferedToRetailer
      shoppingcartitemSet {
        totalCount
      }
      store {
        ...cartStore
      }
      storeLocation {
        ...cartLocation
      }
    }
  `,
  [cartStoreGQL, cartLocationGQL],
);

const cartGQL = graphql(
  `
    fragment cart on ShoppingCartNode {
      ...cartCard
      missingItemIds
      shoppingcartitemSet {
        edges {
          node {
            ...cartLine
          }
        }
      }
    }
  `,
  [cartCardGQL, cartLineGQL],
);

/** The data for the store cards. The cart items are read by `CART_QUERY` when a cart is opened. */
export const CARTS_QUERY = graphql(
  `
    query shoppingCartsQuery {
      shoppingCarts {
        edges {
          node {
            ...cartCard
          }
        }
      }
    }
  `,
  [cartCardGQL],
);

export type ShoppingCartEdge = ResultOf<typeof CARTS_QUERY>['shoppingCarts']['edges'][number];
export type StoreLocationNode = NonNullable<ShoppingCartEdge['node']['storeLocation']>;

/**
 * The same carts, with the products that are compared. The list items are known on the device, so
 * their ids are enough: a long list at several stores would take seconds to load.
 */
export const CARTS_DETAILS_QUERY = graphql(
  `
    query shoppingCartsDetailsQuery {
      shoppingCarts {
        edges {
          node {
            ...cartCard
            missingItemIds
            shoppingcartitemSet {
              edges {
                node {
                  id
                  price
                  discount
                  quantity
                  inTheCart
                  swapped
                  manuallyRemoved
                  allergens
                  product {
                    ...productSummary
                    quantityInGramsOrMl
                    defaultUnit {
                      id
                      name
                      unitType
                    }
                    weight
                    averageRating
                    numberOfReviews
                  }
                  shoppingCartItemShoppingListItems {
                    edges {
                      node {
                        id
                        product {
                          id
                          default
                        }
                      }
                    }
                  }
                }
              }
            }
          }
        }
      }
    }
  `,
  [cartCardGQL, productSummaryGQL],
);

export type ComparedCartEdge = ResultOf<
  typeof CARTS_DETAILS_QUERY
>['shoppingCarts']['edges'][number];
export type ComparedItemEdge = ComparedCartEdge['node']['shoppingcartitemSet']['edges'][number];

export const CART_QUERY = graphql(
  `
    query shoppingCartQuery($cartId: Int) {
      shoppingCart(cartId: $cartId) {
        ...cart
      }
    }
  `,
  [cartGQL],
);

/**
 * The address of the page on which the user allows the retailer to take the cart. It contains a
 * secret and works once, so it is never cached.
 */
export const AUTHORIZATION_URL_QUERY = graphql(`
  query authorizationUrlQuery($cartId: Int) {
    shoppingCart(cartId: $cartId) {
      id
      store {
        id
        authorizationUrl
      }
    }
  }
`);

/** A cart with its items. */
export type ShoppingCartNode = NonNullable<ResultOf<typeof CART_QUERY>['shoppingCart']>;
export type FullCartEdge = { node: ShoppingCartNode };
export type ShoppingCartItemEdge = ShoppingCartNode['shoppingcartitemSet']['edges'][number];
type ShoppingCartItemNode = ShoppingCartItemEdge['node'];
export type ShoppingCartItemShoppingListItemNode =
  ShoppingCartItemNode['shoppingCartItemShoppingListItems']['edges'][number]['node'];

export const SWAPPABLE_PRODUCTS_QUERY = graphql(`
  query shoppingCartSwappableProductsQuery(
    $cartId: Int
    $itemId: Int
    $searchQuery: String
    $dietFilters: [String]
    $allergyFilters: [String]
    $nutrientContentFilters: [String]
    $otherCertificationsFilters: [String]
  ) {
    shoppingCartSwappableProducts(
      cartId: $cartId
      itemId: $itemId
      searchQuery: $searchQuery
      dietFilters: $dietFilters
      allergyFilters: $allergyFilters
      nutrientContentFilters: $nutrientContentFilters
      otherCertificationsFilters: $otherCertificationsFilters
    ) {
      edges {
        node {
          id
          productName
          quantityInGramsOrMl
          weight
          targetPrice
          price
          retailerOfferid
          largeImageFile
          category {
            id
            name
            defaultPlanCategory {
              id
              name
            }
          }
          defaultUnit {
            id
            name
            unitType
          }
        }
      }
    }
  }
`);

/** A product that the cart's store offers. */
export type StoreProductEdge = ResultOf<
  typeof SWAPPABLE_PRODUCTS_QUERY
>['shoppingCartSwappableProducts']['edges'][number];

export const RETAILER_CART_ITEMS_COUNT_QUERY = graphql(`
  query retailerCartItemsCountQuery($cartId: ID!, $accessToken: String!) {
    retailerCartItemsCount(cartId: $cartId, accessToken: $accessToken)
  }
`);

export const TRANSFERRED_SL_ITEMS_FOR_CART_QUERY = graphql(`
  query transferredSlItemsForCartQuery($cartId: ID!) {
    transferredSlItemsForCart(cartId: $cartId) {
      edges {
        node {
          id
        }
      }
    }
  }
`);
