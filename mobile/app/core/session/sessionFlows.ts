import type { Action } from 'redux';
import { buffers, eventChannel } from 'redux-saga';
import { actionChannel, call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { crashReports } from '../../platform/services/crashReports';
import { facebookLogin } from '../../platform/services/facebookLogin';
import { otherTabs } from '../../platform/startUp/otherTabs';
import { CHANGE_LOGIN_STATE, RESET_LOGIN_STATE } from '../actions/actionTypes';
import { changeLoginState, type resetLoginState } from '../actions/sessionActions';
import { client, forgetServerData, persistor } from '../data/client';
import { sendChangesNow, willBeSent } from '../data/connection';
import { graphql } from '../data/graphql';
import { allUnsent } from '../data/unsent';
import { logError } from '../logging/log';
import { resetShowcase } from '../onboarding/showcase';
import { isFacebookAuthGet, isFacebookAuthSet } from '../storage/records';
import { isCurrentToken, removeStoredToken, saveToken, signOut } from '../storage/sessionToken';
import { statePersistor } from '../store/appStore';
import { duringSession } from '../store/duringSession';
import { onEach } from '../store/onEach';
import type { RootState } from '../store/state';
import { ToastService } from '../toast/toastService';
import { fetchUser } from '../user/currentUser';
import { endSession, rememberSessionToEnd } from './endSession';

type LoginStateChange = ReturnType<typeof changeLoginState>;

const LONGEST_WAIT_FOR_SAVES_MS = 3000;

async function signOutOfFacebook() {
  if (!(await isFacebookAuthGet())) return;
  await facebookLogin.logOut();
  await isFacebookAuthSet(false);
}

const forgetUserInReports = () => crashReports.setUser(null);

const WIPE_STEPS = [
  signOutOfFacebook,
  signOut,
  forgetServerData,
  persistor.purge,
  statePersistor.purge,
  resetShowcase,
  forgetUserInReports,
  otherTabs.restart,
];

const isSignIn = (action: Action) =>
  action.type === CHANGE_LOGIN_STATE && (action as LoginStateChange).payload.loggedIn;

async function saveAndEndSession() {
  // The storage may be full, but the changes must still be sent.
  const session = await rememberSessionToEnd().catch(logError);
  await sendChangesNow();
  await endSession(session || undefined);
}

/** Runs all steps even if one fails, so that none of the user's data stay on the device. */
function* logoutTask() {
  // Comes first, so that the user is signed out even if the application is closed during the next
  // steps.
  removeStoredToken().catch(logError);
  // Their "Undo" buttons would no longer work, because pending changes are sent now.
  ToastService.hideToasts();
  // A new sign-in ends the wait, because until the old data are deleted the next user would see
  // them.
  const [, , isNewSession] = yield* race([
    call(saveAndEndSession),
    delay(LONGEST_WAIT_FOR_SAVES_MS),
    take(isSignIn),
  ]);
  const unsent = isNewSession ? 0 : allUnsent().length;
  for (const step of WIPE_STEPS) {
    try {
      yield* call(step as () => unknown);
    } catch (error) {
      logError(error);
    }
  }
  if (unsent > 0) ToastService.showToastInModal(willBeSent(unsent));
}

function* openSession(token: string) {
  const isNew = !isCurrentToken(token);
  const stored = saveToken(token);
  // A sign-out that was still running may have reset the state after the user signed in again.
  const isOpen = yield* select(({ authProps }: RootState) => authProps.loggedIn);
  if (!isOpen) yield* put(changeLoginState(true, token));
  yield* call(() => stored);
  // Other tabs would continue as the former user, and store that user's data in this session.
  if (isNew) otherTabs.restart();
}

export function* changeLoginStateFlow() {
  // While one change is handled, only the latest of the following ones is kept.
  const changes = yield* actionChannel<LoginStateChange>(CHANGE_LOGIN_STATE, buffers.sliding(1));
  while (true) {
    const { payload } = yield* take(changes);
    try {
      if (!payload.loggedIn) yield* call(logoutTask);
      else if (payload.jwt) yield* call(openSession, payload.jwt);
    } catch (error) {
      logError(error);
    }
  }
}

export function* resetLoginStateFlow() {
  yield* onEach<ReturnType<typeof resetLoginState>>(RESET_LOGIN_STATE, function* ({ payload }) {
    yield* call(logoutTask);
    yield* put(changeLoginState(true, payload.jwt));
  });
}

const SESSION_TOKEN_QUERY = graphql(`
  query sessionToken {
    me {
      id
      token
    }
  }
`);

/**
 * Each time the back end returns the user, it includes a fresh token. The persisted cache contains
 * none.
 */
const freshTokens = () =>
  eventChannel<string>(
    emit =>
      client.cache.watch({
        query: SESSION_TOKEN_QUERY,
        optimistic: false,
        immediate: true,
        callback: ({ result }) => {
          if (result?.me?.token) emit(result.me.token);
        },
      }),
    buffers.sliding(1),
  );

/** After a restart the screens open with the stored user, whose data may be outdated. */
function* refreshRestoredUser() {
  if (client.readQuery({ query: SESSION_TOKEN_QUERY })?.me?.token) return;
  try {
    yield* call(fetchUser);
  } catch (error) {
    logError(error);
  }
}

function* keepTokenFresh() {
  const tokens = freshTokens();
  try {
    yield* fork(refreshRestoredUser);
    while (true) {
      const token = yield* take(tokens);
      try {
        yield* call(saveToken, token);
      } catch (error) {
        logError(error);
      }
    }
  } finally {
    tokens.close();
  }
}

export function* refreshTokenFlow() {
  yield* duringSession(keepTokenFresh);
}
