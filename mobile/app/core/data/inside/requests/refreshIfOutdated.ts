import type { ObservableQuery, OperationVariables } from '@apollo/client';
import { isUpToDate } from '../upToDate/cachedAnswers';
import { refresh } from './readBeside';

/** Reads the data again if somebody has changed them since. */
export function refreshIfOutdated<Data, Variables extends OperationVariables>(
  answer: ObservableQuery<Data, Variables>,
) {
  const { query, variables } = answer;
  const { fetchPolicy } = answer.options;
  const isWanted = fetchPolicy === 'cache-only' ? answer.getCurrentResult().data : true;
  if (!isWanted || fetchPolicy === 'standby' || isUpToDate(query, variables)) return;
  refresh(answer).catch(() => {});
}
