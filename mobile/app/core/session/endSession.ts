import { call, delay, fork, take } from 'typed-redux-saga';
import { LOGOUT } from '../actions/actionTypes';
import { client } from '../data/client';
import { graphql } from '../data/graphql';
import { logError } from '../logging/log';
import { getSessionToEnd, removeSessionToEnd, saveSessionToEnd } from '../storage/records';
import { getToken } from '../storage/sessionToken';
import { parseJwt } from '../utils/parseJwt';

const RETRY_MS = 60_000;

const SIGN_OUT_MUTATION = graphql(`
  mutation signOut($session: ID) {
    signOut(session: $session) {
      success
    }
  }
`);

/** Returns the id of the session to which a token belongs. */
function sessionIn(token: string): string | undefined {
  try {
    return parseJwt(token).session as string | undefined;
  } catch {
    // Tokens of earlier versions contain no session.
    return undefined;
  }
}

/**
 * Stores the session's id before signing out, because there may be no connection to end it at once.
 * Returns the id for `endSession`.
 */
export async function rememberSessionToEnd() {
  const session = sessionIn((await getToken()) ?? '');
  if (session) await saveSessionToEnd(session);
  return session;
}

/**
 * Ends a session at the back end, so that copies of its token become useless. Without an id, this
 * is the session to which the request belongs.
 */
export async function endSession(session?: string) {
  try {
    await client.mutate({ mutation: SIGN_OUT_MUTATION, variables: { session } });
    await removeSessionToEnd();
  } catch (error) {
    logError(error);
  }
}

// An error here would also stop the flows that sign users in and out.
const findSessionToEnd = () => getSessionToEnd().catch(logError);

/**
 * Ends a session from which the user has signed out without a connection, as soon as there is one.
 */
export function* endLastSessionFlow() {
  while (true) {
    let session = yield* call(findSessionToEnd);
    while (session) {
      yield* fork(endSession, session);
      yield* delay(RETRY_MS);
      session = yield* call(findSessionToEnd);
    }
    yield* take(LOGOUT);
  }
}
