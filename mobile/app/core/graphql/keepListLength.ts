import { ApolloLink, type OperationVariables } from '@apollo/client';
import { identifyingArguments } from './identifyingArguments';

const nameOfList = (operationName = '', variables: OperationVariables = {}) =>
  operationName + JSON.stringify(Object.entries(identifyingArguments(variables)).sort());

type List = { edges?: readonly unknown[] } | null;

/** How many rows a screen shows of the list that the operation is about to read from its start. */
function rowsShown(operation: ApolloLink.Operation) {
  const { client } = operation;
  const name = nameOfList(operation.operationName, operation.variables);
  const lengths = [...client.getObservableQueries()]
    .filter(query => nameOfList(query.queryName, query.variables) === name)
    .map(({ query, variables }) => {
      // The screen reads what isn't saved yet, too: the cache has this answer at hand, and no other.
      const answer = client.readQuery<object>({ query, variables }, true);
      const lists = Object.values(answer ?? {}) as List[];
      return Math.max(0, ...lists.map(list => list?.edges?.length ?? 0));
    });
  return Math.max(0, ...lengths);
}

/**
 * The context of a `fetchMore` that needs all the rest of a list: pages as long as the back end
 * allows. They belong to the same stored list as the usual ones.
 */
export const LONGEST_PAGES = { rowsPerPage: 500 };

/**
 * A list that the user has scrolled through is read again in the length that it has by now: its first
 * page alone would take away the rows that they are looking at.
 */
export const keepListLength = new ApolloLink((operation, forward) => {
  const { first, endCursor } = operation.variables;
  if (first) {
    const wanted = endCursor ? operation.getContext().rowsPerPage : rowsShown(operation);
    operation.variables = { ...operation.variables, first: Math.max(first, wanted ?? 0) };
  }
  return forward(operation);
});
