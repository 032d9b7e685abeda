import { ApolloLink, Observable } from '@apollo/client';

let session = 0;

// Their answers open the new session, so they count even while the previous sign-out is still
// running.
const SIGN_IN_OPERATIONS = new Set([
  'loginUser',
  'RegisterUser',
  'appleLoginMutation',
  'facebookLogin',
]);

/** After this call, answers to mutations of the earlier session are ignored. */
export const startNewSession = () => {
  session += 1;
};

/** Returns a function that tells whether the present session is still the same one. */
export const watchSession = () => {
  const startedIn = session;
  return () => startedIn === session;
};

/** Apollo cancels the queries of an ended session by itself, but not the mutations. */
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
