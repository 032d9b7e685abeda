import type { Action } from 'redux';
import { buffers, eventChannel } from 'redux-saga';
import { actionChannel, call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { crashReports } from '../../platform/crashReports';
import { facebookLogin } from '../../platform/facebookLogin';
import { otherTabs } from '../../platform/otherTabs';
import { CHANGE_LOGIN_STATE, RESET_LOGIN_STATE } from '../actions/actionTypes';
import { changeLoginState, type resetLoginState } from '../actions/sessionActions';
import { client, forgetServerData, persistor } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import { logError } from '../logging/log';
import { resetShowcase } from '../onboarding/showcase';
import { isFacebookAuthGet, isFacebookAuthSet } from '../storage/records';
import { isCurrentToken, removeStoredToken, saveToken, signOut } from '../storage/sessionToken';
import { statePersistor } from '../store/appStore';
import type { RootState } from '../store/state';
import { ToastService } from '../toast/toastService';
import { fetchUser } from '../user/currentUser';
import { duringSession } from './duringSession';
import { onEach } from './onEach';
import { sendPendingSaves } from './savesInOrder';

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

const SIGN_OUT_MUTATION = graphql(`
  mutation signOut {
    signOut {
      success
    }
  }
`);

/** Also at the back end: a token that somebody has copied is worth nothing from then on. */
async function endSession() {
  await sendPendingSaves();
  // Without a connection the token expires by itself.
  await client.mutate({ mutation: SIGN_OUT_MUTATION }).catch(logError);
}

/** Runs every step, also after one has failed: no data of the user may stay behind. */
export function* logoutTask() {
  // First, so that the user is signed out even if the application is closed during the steps below.
  removeStoredToken().catch(logError);
  // The changes that they offer to undo are sent now.
  ToastService.hideToasts();
  // A sign-in ends the wait: until the data are deleted, the next user would see them.
  yield* race([call(endSession), delay(LONGEST_WAIT_FOR_SAVES_MS), take(isSignIn)]);
  for (const step of WIPE_STEPS) {
    try {
      yield* call(step as () => unknown);
    } catch (error) {
      logError(error);
    }
  }
}

function* openSession(token: string) {
  const isNew = !isCurrentToken(token);
  const stored = saveToken(token);
  // A log-out that was still under way when the user signed in again has reset the state since.
  const isOpen = yield* select(({ authProps }: RootState) => authProps.loggedIn);
  if (!isOpen) yield* put(changeLoginState(true, token));
  yield* call(() => stored);
  // Another tab would go on as the former user, and store that user's data in this session.
  if (isNew) otherTabs.restart();
}

export function* changeLoginStateFlow() {
  // While one change is carried out, only the newest of those that follow is kept.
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

/** The back end hands out a fresh token with each user record; the stored copy has none. */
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

/** After a restart the known user opens the screens at once, but may be out of date. */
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
