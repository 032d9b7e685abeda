import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { client } from './client';

/**
 * Sends the query again and replaces the cached answer when the new one arrives, so that screens
 * don't fall back to their loading state.
 */
export async function refetch<Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
  variables?: Variables,
) {
  const { data } = await client.query<Data, OperationVariables>({
    query,
    variables,
    fetchPolicy: 'no-cache',
  });
  if (data) client.writeQuery<Data, OperationVariables>({ query, variables, data });
  return data;
}

export async function refetchQuerySilent<Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
  variables?: Variables,
) {
  try {
    await refetch(query, variables);
  } catch {
    // Screens keep their data, and the client has logged the error.
  }
}
