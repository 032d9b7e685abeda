import { initGraphQLTada } from 'gql.tada';
import type { introspection } from './schemaTypes';

export const graphql = initGraphQLTada<{
  introspection: introspection;
  // A fragment is a shared set of fields here: whoever reads the document reads them too.
  disableMasking: true;
  scalars: { ID: string; DateTime: string; Date: string; JSON: unknown };
}>();

export type { FragmentOf, ResultOf, VariablesOf } from 'gql.tada';
