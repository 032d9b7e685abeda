type Query = { data?: unknown; error?: unknown; refetch: () => unknown };

type AllData<Queries extends Record<string, Query>> = {
  [Name in keyof Queries]: Exclude<Queries[Name]['data'], undefined>;
};

/**
 * Joins queries that a screen needs together. There are data as soon as every query has some.
 *
 *     <WhenKnown query={joinQueries({ plan: usePlan(), categories: usePlanCategories() })}>
 *       {({ plan, categories }) => …}
 */
export function joinQueries<Queries extends Record<string, Query>>(queries: Queries) {
  const all = Object.values(queries);
  const data = Object.fromEntries(
    Object.entries(queries).map(([name, query]) => [name, query.data]),
  );
  return {
    data: all.every(query => query.data !== undefined) ? (data as AllData<Queries>) : undefined,
    error: all.find(query => query.error)?.error,
    refetch: () => Promise.all(all.map(query => query.refetch())),
  };
}
