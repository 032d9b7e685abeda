import type {
  InternalRefetchQueriesInclude,
  OperationVariables,
  TypedDocumentNode,
} from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';

/**
 * Returns a function that sends one mutation: it takes the variables and resolves to the result.
 * Afterwards the queries named in `refetch` run again; the caller doesn't wait for them.
 */
export function useSend<Data, Variables extends OperationVariables>(
  mutation: TypedDocumentNode<Data, Variables>,
  refetch?: (values: Variables) => InternalRefetchQueriesInclude,
) {
  const client = useApolloClient();
  return (values: Variables) =>
    client.mutate<Data, OperationVariables>({
      mutation,
      variables: values,
      refetchQueries: refetch?.(values),
    });
}
