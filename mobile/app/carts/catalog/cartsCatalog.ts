import { graphql, type ResultOf } from '../../core/graphql/graphql';

// Operation names matter here: what these queries answer is mirrored into the store by them.

const cartStoreGQL = graphql(`
  fragment cartStore on StoreNode {
    id
    name
    imageLink
    loginUrl
    authorizationUrl
    url
    nativeCheckoutEnabled
    locationsAvailable
    locationless
    nativeWebviewConnectEnabled
    nativeWebviewImportEnabled
  }
`);

const cartLocationGQL = graphql(`
  fragment cartLocation on StoreLocationNode {
    id
    name
    address
    city
    state
    zipCode
    hasDelivery
    hasPickup
    storeIdNumber
    targetStoreIdNumber
    divisionNumber
    minAmountForCheckout
    timeZone
  }
`);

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
          group {
            id
            coreIngredient {
              id
              name
            }
          }
          coreIngredient {
            id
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
      missingItemsCount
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

/** What the cards of the stores show. A cart's lines come with `CART_QUERY`, when it is opened. */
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

/** The same carts, with what one compares their products by. */
export const CARTS_DETAILS_QUERY = graphql(
  `
    query shoppingCartsQuery {
      shoppingCarts {
        edges {
          node {
            ...cart
            shoppingcartitemSet {
              edges {
                node {
                  product {
                    brand
                    default
                    weight
                    averageRating
                    numberOfReviews
                  }
                }
              }
            }
          }
        }
      }
    }
  `,
  [cartGQL],
);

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

/** A cart with its lines. */
export type ShoppingCartNode = NonNullable<ResultOf<typeof CART_QUERY>['shoppingCart']>;
export type FullCartEdge = { node: ShoppingCartNode };
export type ShoppingCartItemEdge = ShoppingCartNode['shoppingcartitemSet']['edges'][number];
export type ShoppingCartItemNode = ShoppingCartItemEdge['node'];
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

/** A product as the cart's store offers it. */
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
