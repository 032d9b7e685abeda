import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { changesHeard } from './answerVersions';
import { bringUpToDate } from './bringUpToDate';
import { client } from './client';

/**
 * `useQuery` for flows: passes on the cached answer, with unsaved changes, at once and whenever it
 * changes. If somebody changes the data, they are read again. Returns the function that ends this.
 */
export function followAnswer<Data>(
  query: TypedDocumentNode<Data, OperationVariables>,
  onAnswer: (data: Data) => void,
) {
  const answer = client.watchQuery<Data>({ query, fetchPolicy: 'cache-only' });
  const reading = answer.subscribe(({ data, dataState }) => {
    if (dataState === 'complete') onAnswer(data as Data);
  });
  const refresh = () => bringUpToDate(answer);
  refresh();
  const news = changesHeard.subscribe(refresh);
  return () => {
    reading.unsubscribe();
    news.unsubscribe();
  };
}
