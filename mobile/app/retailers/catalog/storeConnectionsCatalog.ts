import { graphql } from '../../core/graphql/graphql';

export const STORE_CONNECTIONS_QUERY = graphql(`
  query usersStoreConnections($deviceUuid: String) {
    usersStoreConnections(deviceUuid: $deviceUuid) {
      edges {
        node {
          id
          credentialsStatus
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
