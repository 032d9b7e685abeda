import { ApolloLink, Observable } from '@apollo/client';

let session = 0;

// They belong to the session that they open, also while the log-out of the last one is under way.
const SIGN_IN_OPERATIONS = new Set([
  'loginUser',
  'RegisterUser',
  'appleLoginMutation',
  'facebookLogin',
]);

/** From now on, answers to mutations of the earlier session are dropped. */
export const startNewSession = () => {
  session += 1;
};

/** Queries of an ended session are cancelled by the client itself, mutations are not. */
export const dropLateAnswers = new ApolloLink((operation, forward) => {
  const answer = forward(operation);
  if (operation.operationType !== 'mutation') return answer;
  if (SIGN_IN_OPERATIONS.has(operation.operationName ?? '')) return answer;
  const startedIn = session;
  return new Observable(observer =>
    answer.subscribe({
      next: value => startedIn === session && observer.next(value),
      error: error => startedIn === session && observer.error(error),
      complete: () => startedIn === session && observer.complete(),
    }),
  );
});
