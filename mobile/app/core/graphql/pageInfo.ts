import { graphql } from './graphql';

export const pageInfoGQL = graphql(`
  fragment pageInfo on PageInfo {
    startCursor
    endCursor
    hasNextPage
    hasPreviousPage
  }
`);
