import { storeAddressGQL } from '../../carts/catalog/cartsCatalog';
import { graphql, type ResultOf } from '../../core/data/graphql';
import { storeGQL } from './storeFields';

/**
 * The client adds the device's id. It isn't part of the cache key, so all callers share one cache
 * entry.
 */
export const STORE_CONNECTIONS_QUERY = graphql(
  `
    query usersStoreConnections($deviceUuid: String) {
      usersStoreConnections(deviceUuid: $deviceUuid) {
        edges {
          node {
            id
            connectionId
            storeName
            scrapeStatus
            lastScrapeAt
            username
            credentialsStatus
            credentialsStatusForCurrentDevice
            visibilityPreference
            downloadPreference
            connectionCreated
            userLastCheckedAt
            nativeWebviewConnected
            user {
              id
              firstName
              lastName
            }
            store {
              ...store
            }
            storeLocation {
              ...storeAddress
            }
            invoicesToReview {
              edges {
                node {
                  id
                  total
                  productCount
                }
              }
            }
            invoiceInfoPastMonth {
              hasImportedInvoices
              invoiceCount
              totalCost
            }
          }
        }
      }
    }
  `,
  [storeGQL, storeAddressGQL],
);

export type StoreConnectionEdge = NonNullable<
  ResultOf<typeof STORE_CONNECTIONS_QUERY>['usersStoreConnections']
>['edges'][number];
export type StoreConnectionNode = StoreConnectionEdge['node'];

const madeConnectionGQL = graphql(`
  fragment madeConnection on StoreConnectionNode {
    id
    supermarketId
    connectionId
    storeName
    username
    # The first import begins at once, and needs to know this.
    nativeWebviewConnected
    user {
      id
    }
  }
`);

export const CREATE_STORE_CONNECTION_MUTATION = graphql(
  `
    mutation createStoreConnectionMutation(
      $storeId: ID
      $credentialsStatus: String
      $nativeWebviewConnected: Boolean
      $deviceUuid: String
    ) {
      createStoreConnectionMutation(
        storeId: $storeId
        credentialsStatus: $credentialsStatus
        nativeWebviewConnected: $nativeWebviewConnected
        deviceUuid: $deviceUuid
      ) {
        message
        storeConnection {
          ...madeConnection
        }
      }
    }
  `,
  [madeConnectionGQL],
);

export const CONNECT_STORE_MUTATION = graphql(
  `
    mutation connectStore($storeId: ID, $password: String, $username: String) {
      connectStoreMutation(storeId: $storeId, password: $password, username: $username) {
        message
        verified
        storeConnection {
          ...madeConnection
        }
      }
    }
  `,
  [madeConnectionGQL],
);

export const UPDATE_STORE_CONNECTION_MUTATION = graphql(`
  mutation updateStoreConnection(
    $connectionId: ID
    $password: String
    $username: String
    $cartTransfer: Boolean
  ) {
    updateStoreConnection(
      connectionId: $connectionId
      password: $password
      username: $username
      cartTransfer: $cartTransfer
    ) {
      message
      verified
      storeConnection {
        id
        scrapeStatus
        lastScrapeAt
        username
        credentialsStatus
        connectionId
      }
    }
  }
`);

export const UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION = graphql(`
  mutation updateStoreConnection(
    $connectionId: ID
    $downloadPreference: String
    $visibilityPreference: Boolean
  ) {
    updateStoreConnection(
      connectionId: $connectionId
      downloadPreference: $downloadPreference
      visibilityPreference: $visibilityPreference
    ) {
      message
      storeConnection {
        id
        scrapeStatus
        credentialsStatus
        visibilityPreference
        downloadPreference
        connectionId
      }
    }
  }
`);

/** Removes all purchases from the pantry that this connection has imported. */
export const REMOVE_ALL_PURCHASES_MUTATION = graphql(`
  mutation removeAllPurchasesMutation($connectionId: Int) {
    removeAllPurchasesMutation(connectionId: $connectionId) {
      success
      message
    }
  }
`);

/** If the device's id is given, the connection ends only on this device. */
export const DELETE_STORE_CONNECTION_MUTATION = graphql(`
  mutation deleteStoreConnection($connectionId: Int, $id: ID, $deviceUuid: String) {
    deleteStoreConnection(connectionId: $connectionId, id: $id, deviceUuid: $deviceUuid) {
      success
      message
    }
  }
`);

export const UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION = graphql(
  `
    mutation updateStoreConnectionCredentialsStatusMutation(
      $storeConnectionId: ID
      $credentialsStatus: String
      $deviceUuid: String
    ) {
      updateStoreConnectionCredentialsStatusMutation(
        storeConnectionId: $storeConnectionId
        credentialsStatus: $credentialsStatus
        deviceUuid: $deviceUuid
      ) {
        message
        storeConnection {
          ...madeConnection
        }
      }
    }
  `,
  [madeConnectionGQL],
);

/** Retailers from which the household doesn't import orders yet. */
export const NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY = graphql(
  `
    query newEligibleStoresForHouseholdQuery {
      newEligibleStoresForHousehold {
        edges {
          node {
            ...store
          }
        }
      }
    }
  `,
  [storeGQL],
);

/**
 * The token that gives access to the user's cart at the retailer. It must not be cached, because
 * the cache is stored without encryption.
 */
export const ACCESS_TOKEN_QUERY = graphql(`
  query accessToken($storeId: ID!, $webToken: String) {
    accessToken(storeId: $storeId, webToken: $webToken)
  }
`);
