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

/** The returned function tells whether the session of now still lasts. */
export const watchSession = () => {
  const startedIn = session;
  return () => startedIn === session;
};

/** Queries of an ended session are cancelled by the client itself, mutations are not. */
export const dropLateAnswers = new ApolloLink((operation, forward) => {
  const answer = forward(operation);
  if (operation.operationType !== 'mutation') return answer;
  if (SIGN_IN_OPERATIONS.has(operation.operationName ?? '')) return answer;
  const isSameSession = watchSession();
  return new Observable(observer =>
    answer.subscribe({
      next: value => isSameSession() && observer.next(value),
      error: error => isSameSession() && observer.error(error),
      complete: () => isSameSession() && observer.complete(),
    }),
  );
});
