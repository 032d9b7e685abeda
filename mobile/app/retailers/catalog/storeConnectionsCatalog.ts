import { graphql } from '../../core/graphql/graphql';

export const STORE_CONNECTIONS_QUERY = graphql(`
  query usersStoreConnections($deviceUuid: String) {
    usersStoreConnections(deviceUuid: $deviceUuid) {
      edges {
        node {
          id
          credentialsStatus
          credentialsStatusForCurrentDevice
          store {
            id
            name
            imageLink
          }
        }
      }
    }
  }
`);

export const INVOICE_INFO_PAST_MONTH_QUERY = graphql(`
  query invoiceInfoPastMonth {
    invoiceInfoPastMonth {
      hasImportedInvoices
      invoiceCount
      totalCost
    }
  }
`);
