import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { newsReceived } from '../upToDate/answerVersions';
import { client } from './client';
import { refreshIfOutdated } from './refreshIfOutdated';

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
  const refresh = () => refreshIfOutdated(answer);
  refresh();
  const news = newsReceived.subscribe(refresh);
  return () => {
    reading.unsubscribe();
    news.unsubscribe();
  };
}
