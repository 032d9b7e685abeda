import { ApolloLink, type OperationVariables } from '@apollo/client';
import { identifyingArguments } from '../cache/identifyingArguments';

const nameOfList = (operationName = '', variables: OperationVariables = {}) =>
  operationName + JSON.stringify(Object.entries(identifyingArguments(variables)).sort());

type List = { edges?: readonly unknown[] } | null;

/** Returns how many rows of this list are on screen while the operation reads it from the start. */
function rowsShown(operation: ApolloLink.Operation) {
  const { client } = operation;
  const name = nameOfList(operation.operationName, operation.variables);
  const lengths = [...client.getObservableQueries()]
    .filter(query => nameOfList(query.queryName, query.variables) === name)
    .map(({ query, variables }) => {
      // `true` includes unsaved changes, as screens do: the cache has computed that result already.
      const answer = client.readQuery<object>({ query, variables }, true);
      const lists = Object.values(answer ?? {}) as List[];
      return Math.max(0, ...lists.map(list => list?.edges?.length ?? 0));
    });
  return Math.max(0, ...lengths);
}

/**
 * Context for reading the rest of a list in the longest pages that the back end allows. The rows
 * join the same cached list.
 */
export const LONGEST_PAGES = { rowsPerPage: 500 };

/**
 * Refreshes a list at the length that is on screen: with the first page alone, the rows that the
 * user has scrolled to would disappear.
 */
export const keepListLength = new ApolloLink((operation, forward) => {
  const { first, endCursor } = operation.variables;
  if (first) {
    const wanted = endCursor ? operation.getContext().rowsPerPage : rowsShown(operation);
    operation.variables = { ...operation.variables, first: Math.max(first, wanted ?? 0) };
  }
  return forward(operation);
});
