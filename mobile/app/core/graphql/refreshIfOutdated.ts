import type { ObservableQuery, OperationVariables } from '@apollo/client';
import { isUpToDate } from '../upToDate/newestAnswers';
import { client } from './client';
import { isNotFound } from './isNotFound';

/** Reads the data again if somebody has changed them since. */
export function refreshIfOutdated<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  const { query, variables } = answer;
  const { fetchPolicy } = answer.options;
  const isWanted = fetchPolicy === 'cache-only' ? answer.getCurrentResult().data : true;
  if (!isWanted || fetchPolicy === 'standby' || isUpToDate(query, variables)) return;
  client
    .query<unknown, OperationVariables>({ query, variables, fetchPolicy: 'network-only' })
    .catch(error => {
      // Screens keep their data when the refresh fails. But if the object no longer exists, the
      // screen must find out.
      if (isNotFound(error)) answer.refetch().catch(() => {});
    });
}
