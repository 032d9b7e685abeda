import type { DefaultContext, ObservableQuery, OperationVariables } from '@apollo/client';
import { client } from './client';
import { isNotFound } from './isNotFound';

/**
 * Reads the answer of a query that is on screen once more, or with other `variables` its next page.
 * The screen learns of it through the cache. Apollo's `refetch` and `fetchMore` would keep the
 * screen from everything that changes meanwhile: the user's own taps, and what housemates do.
 */
export const readBeside = <Data, Variables extends OperationVariables>(
  { query, variables }: ObservableQuery<Data, Variables>,
  { context, ...more }: { variables?: OperationVariables; context?: DefaultContext } = {},
) =>
  client.query<Data, OperationVariables>({
    query,
    variables: { ...variables, ...more.variables },
    context,
    fetchPolicy: 'network-only',
  });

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
