import type {
  DefaultContext,
  ObservableQuery,
  OperationVariables,
  TypedDocumentNode,
  WatchQueryFetchPolicy,
} from '@apollo/client';
import { useEffect, useMemo } from 'react';
import { LONGEST_PAGES } from '../upToDate/keepListLength';
import { fetchNextPage } from './fetchNextPage';
import { readPage } from './readBeside';
import { useQuery } from './useQuery';

type List = { pageInfo: { endCursor: string | null; hasNextPage: boolean } };

/** Returns the field of an answer that is read page by page. */
const listIn = (data: unknown) =>
  Object.values((data ?? {}) as Record<string, List | null>).find(field => field?.pageInfo);

function reader(list: ObservableQuery) {
  // A list reports its end several times while the next page is still loading.
  let pageUnderWay = '';
  return {
    async readMore() {
      const { endCursor, hasNextPage } = listIn(list.getCurrentResult().data)?.pageInfo ?? {};
      const page = JSON.stringify([list.variables, endCursor]);
      if (pageUnderWay === page) return;
      pageUnderWay = page;
      const isWanted = () => pageUnderWay === page;
      await fetchNextPage(hasNextPage, isWanted, () => readPage(list, endCursor));
      if (isWanted()) pageUnderWay = '';
    },
    stopReading() {
      pageUnderWay = '';
    },
    async readRest() {
      let pageInfo = listIn(list.getCurrentResult().data)?.pageInfo;
      while (pageInfo?.hasNextPage) {
        const page = await readPage(list, pageInfo.endCursor, LONGEST_PAGES);
        pageInfo = listIn(page)?.pageInfo;
      }
    },
  };
}

/**
 * Reads a list page by page. `data` holds the pages that have arrived, `previousData` the results
 * of the previous search. A list calls `readMore` at its end: it reads the next page if there is
 * one, and tries again after a failure. `readRest` reads all remaining pages, for "select all", and
 * throws when one fails. `refetch` reads the list again. The document needs a variable `$first` for
 * the page size: with it, a list that is read again keeps the rows that the user has scrolled to.
 *
 *     const leftovers = usePages(LEFTOVERS_QUERY, LEFTOVERS_VARIABLES);
 *     <WhenKnown query={leftovers}>
 *       {({ edges }) => <LongList data={edges} readMore={leftovers.readMore} … />}
 *     </WhenKnown>
 */
export function usePages<Data extends object, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  variables: Omit<Variables, 'endCursor'>,
  options: { context?: DefaultContext; fetchPolicy?: WatchQueryFetchPolicy; skip?: boolean } = {},
) {
  const { data, previousData, loading, error, refetch, observable } = useQuery<
    Data,
    OperationVariables
  >(document, { ...options, variables });
  const { stopReading, ...reading } = useMemo(
    () => reader(observable as unknown as ObservableQuery),
    [observable],
  );
  useEffect(() => stopReading, [stopReading]);
  type ListOfData = Extract<Data[keyof Data], List>;
  return {
    data: listIn(data) as ListOfData | undefined,
    previousData: listIn(previousData) as ListOfData | undefined,
    loading,
    error,
    refetch,
    ...reading,
  };
}

/** What `usePages` returns, for components that render a list which others read. */
export type Pages<List> = Pick<ReturnType<typeof usePages>, 'error' | 'refetch' | 'readMore'> & {
  data?: List;
};
