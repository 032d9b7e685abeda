import type {
  InternalRefetchQueriesInclude,
  OperationVariables,
  TypedDocumentNode,
} from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';

/**
 * The function with which a screen sends one mutation: it takes a record of the variables and
 * answers with the mutation's result. The queries that `refetch` names run again afterwards; the
 * answer doesn't wait for them.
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
