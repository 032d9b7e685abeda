import { graphql } from '../../core/data/graphql';

export const SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION = graphql(`
  mutation setStoreConnectionScrapeStatusMutation(
    $storeConnectionId: ID
    $scrapeStatus: String
    $deviceUuid: String
  ) {
    setStoreConnectionScrapeStatusMutation(
      storeConnectionId: $storeConnectionId
      scrapeStatus: $scrapeStatus
      deviceUuid: $deviceUuid
    ) {
      message
    }
  }
`);

/** This query has a side effect: the back end checks the connection earlier. */
export const EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY = graphql(`
  query eagerStoreConnectionScrapeAtQuery($storeConnectionId: ID!, $deviceUuid: String) {
    eagerStoreConnectionScrapeAt(storeConnectionId: $storeConnectionId, deviceUuid: $deviceUuid) {
      id
    }
  }
`);

/** Saves requests to a retailer and its answers. */
export const SAVE_WEB_VIEW_STORE_RESPONSES_MUTATION = graphql(`
  mutation saveWebViewStoreResponsesMutation(
    $requests: [SaveWebViewStoreResponseInput]
    $storeId: ID
    $storeConnectionId: ID
    $skipStatusUpdate: Boolean
    $appState: String
    $appVersion: String
    $deviceUuid: String
  ) {
    saveWebViewStoreResponsesMutation(
      requests: $requests
      storeId: $storeId
      storeConnectionId: $storeConnectionId
      skipStatusUpdate: $skipStatusUpdate
      appState: $appState
      appVersion: $appVersion
      deviceUuid: $deviceUuid
    ) {
      message
    }
  }
`);

/** Saves requests to a retailer and its answers, and creates invoices from the orders in them. */
export const PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION = graphql(`
  mutation saveWebViewStoreResponsesMutation(
    $requests: [SaveWebViewStoreResponseInput]
    $storeId: ID
    $storeConnectionId: ID
    $skipStatusUpdate: Boolean
    $appState: String
    $appVersion: String
    $deviceUuid: String
  ) {
    saveWebViewStoreResponsesMutation(
      requests: $requests
      storeId: $storeId
      storeConnectionId: $storeConnectionId
      skipStatusUpdate: $skipStatusUpdate
      appState: $appState
      appVersion: $appVersion
      deviceUuid: $deviceUuid
    ) {
      message
    }
    processWebViewInvoiceResponsesMutation(
      requests: $requests
      storeConnectionId: $storeConnectionId
      deviceUuid: $deviceUuid
    ) {
      message
    }
  }
`);
