import {
  CombinedGraphQLErrors,
  type ObservableQuery,
  type OperationVariables,
} from '@apollo/client';
import { isUpToDate } from '../upToDate/cachedAnswers';
import { refresh } from './readBeside';

/** Whether the screen shows that there was no connection, instead of an answer. */
function isUnanswered<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  const { data, error } = answer.getCurrentResult();
  return !data && !!error && !CombinedGraphQLErrors.is(error);
}

/** Reads the data again if somebody has changed them since, or if they couldn't be read. */
export async function refreshIfOutdated<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  const { query, variables } = answer;
  const { fetchPolicy } = answer.options;
  const isWanted = fetchPolicy === 'cache-only' ? answer.getCurrentResult().data : true;
  if (!isWanted || fetchPolicy === 'standby') return;
  if (isUpToDate(query, variables) && !isUnanswered(answer)) return;
  try {
    await refresh(answer);
    // A screen that doesn't read from the cache only learns of answers that differ from the last.
    if (isUnanswered(answer)) await answer.refetch();
  } catch {
    // The screen keeps what it shows, and the next news lead here again.
  }
}
