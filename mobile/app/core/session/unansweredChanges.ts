import type { ApolloClient, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { parse } from 'graphql';
import type { Action } from 'redux';
import { randomUUID } from '../../platform/storage/randomUUID';
import { LOGIN } from '../actions/actionTypes';
import { client } from '../graphql/client';
import { isNotFound } from '../graphql/isNotFound';
import { showUnsaved } from '../graphql/showUnsaved';
import { appStore } from '../store/appStore';
import { addSlice } from '../store/state';
import { endsSession, showFailure } from '../toast/failures';

// Changes are stored on the device until the back end has answered them. So they are also saved if
// the application is closed without a connection, or if the session expires.

type Change = {
  key: string;
  madeAt: number;
  mutation: string;
  variables: OperationVariables;
  /** The new values of some fields, by the cache's id of the record. */
  shown: Readonly<Record<string, object>>;
};

const SENT_CHANGE = 'SENT_CHANGE';
const ANSWERED_CHANGE = 'ANSWERED_CHANGE';
const sentChange = (change: Change) => ({ type: SENT_CHANGE, payload: change }) as const;
const answeredChange = (key: string) => ({ type: ANSWERED_CHANGE, payload: key }) as const;

type State = { changes: readonly Change[] };

function unansweredChanges(
  state: State = { changes: [] },
  action: ReturnType<typeof sentChange | typeof answeredChange>,
): State {
  switch (action.type) {
    case SENT_CHANGE:
      return { changes: [...state.changes, action.payload] };
    case ANSWERED_CHANGE:
      return { changes: state.changes.filter(({ key }) => key !== action.payload) };
    default:
      return state;
  }
}

const getUnanswered = addSlice('unansweredChanges', unansweredChanges, ['changes']);

const unanswered = () => getUnanswered(appStore.getState()).changes;

const ANSWERS_COME_MS = 2000;

/** Returns how many changes would be lost if the user signed out now. */
export const countUnanswered = () =>
  unanswered().filter(({ madeAt }) => Date.now() - madeAt > ANSWERS_COME_MS).length;

const underWay = new Set<string>();

async function send<Data, Variables extends OperationVariables>(
  { key, madeAt }: Change,
  options: ApolloClient.MutateOptions<Data, Variables>,
) {
  underWay.add(key);
  try {
    const answer = await client.mutate({ ...options, context: { madeAt, changeId: key } });
    appStore.dispatch(answeredChange(key));
    return answer;
  } catch (error) {
    // The change is sent again when the same user has signed in.
    if (!endsSession(error)) appStore.dispatch(answeredChange(key));
    throw error;
  } finally {
    underWay.delete(key);
  }
}

type Options<Data, Variables extends OperationVariables> = ApolloClient.MutateOptions<
  Data,
  Variables
> & { mutation: TypedDocumentNode<Data, Variables>; variables: Variables };

/**
 * Like `client.mutate`, but only a refusal makes it fail. If it matters when the change was made, its
 * mutation takes `madeSecondsAgo`. The caller shows the change; after a restart, it is shown as
 * `shown` says.
 */
export function mutateUntilAnswered<Data, Variables extends OperationVariables>(
  options: Options<Data, Variables>,
  shown: Change['shown'],
) {
  const { variables } = options;
  const mutation = print(options.mutation);
  const change = { key: randomUUID(), madeAt: Date.now(), mutation, variables, shown };
  appStore.dispatch(sentChange(change));
  return send(change, options);
}

/** Shows and sends what an earlier run or session has left. */
export async function sendUnanswered({ type }: Action) {
  // Answers to requests of an earlier session never arrive.
  if (type === LOGIN) underWay.clear();
  const left = unanswered().filter(({ key }) => !underWay.has(key));
  for (const { key } of left) underWay.add(key);
  const sending = left.map(change => ({
    change,
    takeOff: Object.entries(change.shown).map(([id, fields]) => showUnsaved([id], fields)),
  }));
  for (const { change, takeOff } of sending) {
    const { mutation, variables } = change;
    await send(change, { mutation: parse(mutation), variables }).catch(error => {
      // What somebody else has removed meanwhile needs no change.
      if (!isNotFound(error)) showFailure(error);
    });
    for (const takeThisOff of takeOff) takeThisOff();
  }
}
