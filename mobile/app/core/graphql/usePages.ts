import type { OperationVariables, TypedDocumentNode, WatchQueryFetchPolicy } from '@apollo/client';
import { useRef } from 'react';
import { fetchNextPage } from './fetchNextPage';
import { useQuery } from './useQuery';

type List = { pageInfo: { endCursor: string | null; hasNextPage: boolean } };

/** What a query's one field answers. */
type ListOf<Data> = NonNullable<Data[keyof Data]>;

/**
 * A list that is read page by page: `data` is what has come so far. `readMore` is for its end: it reads
 * the next page if there is one, and asks again when that fails. `refetch` reads the list anew.
 *
 *     const leftovers = usePages(LEFTOVERS_QUERY, LEFTOVERS_VARIABLES);
 *     <WhenKnown query={leftovers}>
 *       {({ edges }) => <LongList data={edges} readMore={leftovers.readMore} … />}
 *     </WhenKnown>
 */
export function usePages<Data extends object, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  variables: Omit<Variables, 'endCursor'>,
  options: { fetchPolicy?: WatchQueryFetchPolicy; skip?: boolean } = {},
) {
  const query = useQuery<Data, OperationVariables>(document, { ...options, variables });
  const { observable } = query;
  const listIn = (data: unknown) =>
    Object.values(data ?? {})[0] as (ListOf<Data> & List) | undefined;

  // The end of a list is reached again and again while its next page is on its way.
  const pageUnderWay = useRef('');
  const readMore = async () => {
    const { data } = observable.getCurrentResult();
    const { endCursor, hasNextPage } = listIn(data)?.pageInfo ?? {};
    const page = JSON.stringify([observable.variables, endCursor]);
    if (pageUnderWay.current === page) return;
    pageUnderWay.current = page;
    const isWanted = () => pageUnderWay.current === page;
    await fetchNextPage(
      hasNextPage,
      async () => isWanted() && observable.fetchMore({ variables: { endCursor } }),
    );
    if (isWanted()) pageUnderWay.current = '';
  };

  return {
    data: listIn(query.data) ?? undefined,
    loading: query.loading,
    error: query.error,
    refetch: () => query.refetch(),
    readMore,
  };
}
