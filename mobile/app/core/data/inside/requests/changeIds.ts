import { ApolloLink } from '@apollo/client';
import { HEADERS } from 'backend/schema/headers';
import { tap } from 'rxjs';
import { randomUUID } from '../../../../platform/storage/randomUUID';
import { OFFLINE } from '../../../utils/offline';

/** The ids of the last changes, if they were not answered, by what they change. */
const unanswered = new Map<string, string>();

/** Passwords aren't remembered. The back end accepts one that is set already. */
const containsPassword = (change: string) => /password/i.test(change);

/**
 * Gives each change an id. Without an answer nobody knows whether a change was saved, so the user
 * makes it again: it then has the same id, and the back end doesn't make it twice.
 */
export const changeIds = new ApolloLink((operation, forward) => {
  const { operationType, operationName, variables } = operation;
  const { changeId: ownId, isReport } = operation.getContext();
  const addId = (changeId: string) =>
    operation.setContext(({ headers }) => ({
      headers: { ...headers, [HEADERS.changeId]: changeId },
    }));
  if (ownId) {
    // The queue of changes sends its changes again by itself.
    addId(ownId);
    return forward(operation);
  }
  if (operationType !== 'mutation' || isReport) return forward(operation);
  const change = JSON.stringify([operationName, variables]);
  const knownId = unanswered.get(change);
  // After another change, the same one is meant anew: something is switched on, off, and on again.
  if (!knownId) unanswered.clear();
  // The same change, made again while this one is under way, is meant twice.
  unanswered.delete(change);
  const changeId = knownId ?? randomUUID();
  addId(changeId);
  return forward(operation).pipe(
    tap({
      error: ({ message }: Error) => {
        if (message === OFFLINE && !containsPassword(change)) unanswered.set(change, changeId);
      },
    }),
  );
});
