import type {
  InternalRefetchQueriesInclude,
  OperationVariables,
  TypedDocumentNode,
} from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';

/**
 * Returns the function with which a screen sends one mutation: it takes the variables and resolves to
 * the mutation's result. The queries that `refetch` names run again afterwards, without delaying it.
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
