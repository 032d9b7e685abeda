import type { DefaultContext, ObservableQuery, OperationVariables } from '@apollo/client';
import { HEADERS } from 'backend/schema/headers';
import { client } from './client';
import { isNotFound } from './isNotFound';

/**
 * Returns the context of a search. What the application looks up by itself isn't among the user's
 * recent searches. There is always a context, because Apollo would keep the former one.
 */
export const searchContext = (isOwnSearch = false) => ({
  headers: isOwnSearch ? {} : { [HEADERS.isRefresh]: 'true' },
});

// The screen learns of these answers through the cache. Apollo's `refetch` and `fetchMore` would
// keep it from everything that changes meanwhile: the user's own taps, and what housemates do.

/** Reads the answer of a query that is on screen once more. */
const readBeside = <Data, Variables extends OperationVariables>({
  query,
  variables,
}: ObservableQuery<Data, Variables>) =>
  client.query<Data, OperationVariables>({
    query,
    variables,
    fetchPolicy: 'network-only',
    context: searchContext(),
  });

/**
 * Reads the next page of a list that is on screen, and returns that page. The cache adds it to the
 * list. With any other policy, the client would then read the whole list from the cache, and keep a
 * copy of it for each page.
 */
export async function readPage<Data, Variables extends OperationVariables>(
  { query, variables: known }: ObservableQuery<Data, Variables>,
  endCursor: string | null | undefined,
  context?: DefaultContext,
) {
  const variables: OperationVariables = { ...known, endCursor };
  const { data } = await client.query<Data, OperationVariables>({
    query,
    variables,
    context,
    fetchPolicy: 'no-cache',
  });
  if (data) client.writeQuery<Data, OperationVariables>({ query, variables, data });
  return data;
}

/** Reads the answer again. Screens keep their data when this fails. */
export async function refresh<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  try {
    return await readBeside(answer);
  } catch (error) {
    // If the object no longer exists, the screen must find out.
    if (isNotFound(error)) return answer.refetch();
    throw error;
  }
}

/**
 * Like Apollo's `refetch`: a screen that has no answer yet, or shows a failure, waits for the new
 * one.
 */
export function readAgain<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  const { data, error } = answer.getCurrentResult();
  return data && !error ? refresh(answer) : answer.refetch();
}
