import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { client } from './client';

/**
 * Reads from the network and then replaces the cached answer at once: screens that show it don't
 * fall back to their loading state in between.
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
    // What is known stays on screen; the client has reported the error.
  }
}
