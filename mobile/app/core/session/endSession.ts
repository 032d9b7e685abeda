import { call, delay, fork, take } from 'typed-redux-saga';
import { LOGOUT } from '../actions/actionTypes';
import { client } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import { logError } from '../logging/log';
import { getSessionToEnd, removeSessionToEnd, saveSessionToEnd } from '../storage/records';
import { getToken } from '../storage/sessionToken';

const RETRY_MS = 60_000;

const SIGN_OUT_MUTATION = graphql(`
  mutation signOut($session: ID) {
    signOut(session: $session) {
      success
    }
  }
`);

/** The tokens of one sign-in name the same session. */
function sessionIn(token: string): string | undefined {
  try {
    const [, payload] = token.split('.');
    return JSON.parse(atob(payload.replaceAll('-', '+').replaceAll('_', '/'))).session;
  } catch {
    // Tokens of earlier versions name none.
    return undefined;
  }
}

/** Before the user is signed out, who may have no connection. Returns what `endSession` asks for. */
export async function rememberSessionToEnd() {
  const session = sessionIn((await getToken()) ?? '');
  if (session) await saveSessionToEnd(session);
  return session;
}

/**
 * At the back end: a token that somebody has copied is worth nothing from then on. Without a name it is
 * the session that the request belongs to.
 */
export async function endSession(session?: string) {
  try {
    await client.mutate({ mutation: SIGN_OUT_MUTATION, variables: { session } });
    await removeSessionToEnd();
  } catch (error) {
    logError(error);
  }
}

/** Tells the back end of a log-out that it hasn't heard of, as soon as there is a connection. */
export function* endLastSessionFlow() {
  while (true) {
    let session = yield* call(getSessionToEnd);
    while (session) {
      yield* fork(endSession, session);
      yield* delay(RETRY_MS);
      session = yield* call(getSessionToEnd);
    }
    yield* take(LOGOUT);
  }
}
