import { graphql, type ResultOf } from '../../core/graphql/graphql';
import { storeAddressGQL, storeGQL } from './storeFields';

/** The client adds the device's id; with or without it, all readers share one cache entry. */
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

/** With the device's id the connection ends on this device only. */
export const DELETE_STORE_CONNECTION_MUTATION = graphql(`
  mutation deleteStoreConnection($connectionId: Int, $id: ID, $deviceUuid: String) {
    deleteStoreConnection(connectionId: $connectionId, id: $id, deviceUuid: $deviceUuid) {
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

/** Retailers whose import the household doesn't use yet. */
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

/** The token that opens the user's cart at the retailer. Never cache it: the cache is stored unencrypted. */
export const ACCESS_TOKEN_QUERY = graphql(`
  query accessToken($storeId: ID!, $webToken: String) {
    accessToken(storeId: $storeId, webToken: $webToken)
  }
`);
