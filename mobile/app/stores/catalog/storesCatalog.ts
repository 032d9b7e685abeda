import { storeAddressGQL } from '../../carts/catalog/cartsCatalog';
import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { storeGQL } from '../../retailers/catalog/storeFields';

export const ALL_STORES_QUERY = graphql(
  `
    query allStores($canScrape: Boolean, $canRequest: Boolean) {
      allStores(canScrape: $canScrape, canRequest: $canRequest) {
        edges {
          cursor
          node {
            ...store
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [storeGQL, pageInfoGQL],
);

/** Branches near the code, and the retailers that have none and deliver everywhere. */
export const FIND_STORES_BY_ZIP_CODE_QUERY = graphql(
  `
    query findStoreLocationsByZipCodeQuery($zipCode: String!) {
      findStoreLocationsByZipCode(zipCode: $zipCode, skipSaveLocation: true) {
        edges {
          node {
            ...storeAddress
            store {
              ...store
            }
          }
        }
      }
      locationlessStores {
        edges {
          node {
            ...store
          }
        }
      }
    }
  `,
  [storeAddressGQL, storeGQL],
);

export type StoresNearby = ResultOf<typeof FIND_STORES_BY_ZIP_CODE_QUERY>;
export type StoreLocationNode =
  StoresNearby['findStoreLocationsByZipCode']['edges'][number]['node'];
export const STORE_LOCATIONS_QUERY = graphql(
  `
    query storeLocationsQuery($storeId: ID, $query: String, $endCursor: String, $first: Int = 10) {
      storeLocations(storeId: $storeId, query: $query, first: $first, after: $endCursor) {
        edges {
          node {
            ...storeAddress
            store {
              id
              name
            }
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [storeAddressGQL, pageInfoGQL],
);

export const SAVE_STORE_LOCATION_MUTATION = graphql(`
  mutation saveStoreLocationForStoreConnectionMutation(
    $storeConnectionId: ID!
    $storeLocationId: ID!
  ) {
    saveStoreLocationForStoreConnection(
      storeConnectionId: $storeConnectionId
      storeLocationId: $storeLocationId
    ) {
      message
      success
    }
  }
`);

export const STORE_REQUESTS_MUTATION = graphql(`
  mutation storeRequestsMutation($stores: [ID]) {
    storeRequestsMutation(stores: $stores) {
      success
      message
    }
  }
`);

export const STORE_SEARCH_COLLECTION_QUERY = graphql(
  `
    query storeSearchCollectionQuery($storeId: ID, $endCursor: String, $first: Int = 4) {
      storeSearchCollection(storeId: $storeId, first: $first, after: $endCursor) {
        edges {
          node {
            id
            title
            searchTerm
            priority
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

export const PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY = graphql(
  `
    query productsForStoreSearchCollectionQuery(
      $storeSearchCollectionId: Int
      $cartId: Int
      $endCursor: String
      $first: Int = 24
    ) {
      productsForStoreSearchCollection(
        storeSearchCollectionId: $storeSearchCollectionId
        cartId: $cartId
        first: $first
        after: $endCursor
      ) {
        edges {
          node {
            id
            productName
            brand
            default
            largeImageFile
            description
            bulletDescription
            downstreamDescription
            ingredients
            servingSize
            servingsPerContainer
            servingSizeUnit
            servingSizeInGrams
            weight
            averageRating
            numberOfReviews
            quantityInGramsOrMl
            defaultUnit {
              id
              name
              unitType
            }
            price
            targetPrice
            retailerOfferid
            category {
              id
              name
              defaultPlanCategory {
                id
                name
              }
            }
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

/** The back end answers without a city if it doesn't know the ZIP code. */
export const ZIP_INFO_QUERY = graphql(`
  query zipCodeInfoQuery($zipCode: String!) {
    zipCodeInfo(zipCode: $zipCode) {
      id
      zipCode
      latitude
      longitude
      city
      state
    }
  }
`);

export const CLOSEST_STORE_LOCATION_QUERY = graphql(`
  query closestStoreLocationQuery($address: String!, $storeId: ID!) {
    closestStoreLocation(address: $address, storeId: $storeId) {
      valid
      message
      storeLocation {
        id
      }
    }
  }
`);

export const CHECK_FOR_NEW_PURCHASES_MUTATION = graphql(`
  mutation checkForNewPurchases($storeConnectionId: ID) {
    checkForNewPurchasesMutation(storeConnectionId: $storeConnectionId) {
      message
    }
  }
`);
