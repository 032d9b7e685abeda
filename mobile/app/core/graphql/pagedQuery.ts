type PagedQuery = {
  loading: boolean;
  error?: Error;
  refetch: () => Promise<unknown>;
  fetchMore: (next: { variables: { endCursor?: string | null } }) => Promise<unknown>;
};

type PagedList = { pageInfo: { endCursor: string | null } };

/** The state of a list that is read page by page, with the function that reads its next page. */
export const pagedQuery = (query: PagedQuery, list: PagedList | undefined) => ({
  loading: query.loading,
  error: query.error,
  refetch: () => query.refetch(),
  fetchMore: () => query.fetchMore({ variables: { endCursor: list?.pageInfo.endCursor } }),
});
