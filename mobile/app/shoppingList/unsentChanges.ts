import {
  CombinedGraphQLErrors,
  type OperationVariables,
  type TypedDocumentNode,
} from '@apollo/client';
import { client } from '../core/graphql/client';
import { saveAfterPause } from '../core/session/savesInOrder';
import { Refusal } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';

// In a shop the connection comes and goes. What is changed there is stored on the device first, and
// sent until the back end has it.

const RETRY_MS = 3000;
const LONGEST_REQUEST_MS = 10_000;

/** Sends a mutation, and fails soon where the signal is gone: there a request can hang for minutes. */
export async function mutateInTime<Data, Variables extends OperationVariables>(
  mutation: TypedDocumentNode<Data, Variables>,
  variables: Variables,
) {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), LONGEST_REQUEST_MS);
  try {
    const context = { fetchOptions: { signal: request.signal } };
    const { data } = await client.mutate<Data, OperationVariables>({
      mutation,
      variables,
      context,
    });
    return data;
  } finally {
    clearTimeout(timer);
  }
}

/** Tells a back end that said no from one that wasn't reached. */
export const isRefused = (error: unknown) =>
  error instanceof Refusal || CombinedGraphQLErrors.is(error);

type Unsent = {
  /** Under this name the changes are sent in order. */
  things: readonly string[];
  isAnyLeft: () => boolean;
  /** Returns whether the back end has accepted or refused them all. */
  send: () => Promise<boolean>;
  /** What the user is told once when the connection is gone. */
  offline: string;
};

/** Returns the function that sends what the back end doesn't know yet, and tries again until it does. */
export function sendUntilAnswered({ things, isAnyLeft, send, offline }: Unsent) {
  let isOffline = false;
  const sendAll = async () => {
    const isAnswered = await send();
    if (!isAnswered && !isOffline) ToastService.showToastInModal(offline);
    isOffline = !isAnswered;
    if (isOffline) start(RETRY_MS);
  };
  const start = async (pauseMs = 0) => {
    if (isAnyLeft()) await saveAfterPause(things, sendAll, pauseMs);
  };
  return () => start();
}
