import { initGraphQLTada } from 'gql.tada';
import type { introspection } from './inside/schemaTypes';

export const graphql = initGraphQLTada<{
  introspection: introspection;
  // Fragments only share fields between documents, so components may read those fields without
  // unmasking them.
  disableMasking: true;
  scalars: { ID: string; DateTime: string; Date: string; JSON: unknown };
}>();

export type { FragmentOf, ResultOf, VariablesOf } from 'gql.tada';

export const pageInfoGQL = graphql(`
  fragment pageInfo on PageInfo {
    startCursor
    endCursor
    hasNextPage
    hasPreviousPage
  }
`);
