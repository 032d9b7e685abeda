import { ApolloLink } from '@apollo/client';
import { tap } from 'rxjs';
import { randomUUID } from '../../platform/randomUUID';
import { OFFLINE } from './repeatWhenOffline';

/** The ids of changes that were not answered, by what they change. */
const unanswered = new Map<string, string>();

/**
 * Gives each change an id. Without an answer nobody knows whether a change was saved, so the user
 * makes it again: it then has the same id, and the back end doesn't make it twice.
 */
export const nameChanges = new ApolloLink((operation, forward) => {
  if (operation.operationType !== 'mutation') return forward(operation);
  const change = JSON.stringify([operation.operationName, operation.variables]);
  const changeId = unanswered.get(change) ?? randomUUID();
  // The same change, made again while this one is under way, is meant twice.
  unanswered.delete(change);
  operation.setContext(({ headers }) => ({ headers: { ...headers, 'change-id': changeId } }));
  return forward(operation).pipe(
    tap({
      error: ({ message }: Error) => {
        if (message === OFFLINE) unanswered.set(change, changeId);
      },
    }),
  );
});
