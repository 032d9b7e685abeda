import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { client } from './client';

type Given<Variables> =
  Record<string, never> extends Variables ? [variables?: Variables] : [variables: Variables];

/**
 * Asks the back end and resolves to the data as they are now. Screens that show them update. It
 * throws if the back end can't be reached.
 *
 *     const { emailTaken } = await readNow(EMAIL_TAKEN_QUERY, { email });
 */
export async function readNow<Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
  ...[variables]: Given<Variables>
) {
  const { data } = await client.query<Data, OperationVariables>({
    query,
    variables,
    fetchPolicy: 'network-only',
  });
  return data as Data;
}

/** Like `readNow`, but only asks the back end for what the device doesn't know yet. */
export async function readOnce<Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
  ...[variables]: Given<Variables>
) {
  const { data } = await client.query<Data, OperationVariables>({ query, variables });
  return data as Data;
}
