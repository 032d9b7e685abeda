import { changeLoginState, resetLoginState } from '../core/actions/sessionActions';
import { appStore } from '../core/store/appStore';

/**
 * Signs in with this token. A session that is already open, such as a guest's, is closed first and
 * its data are deleted.
 */
export const openSession = (token: string) =>
  appStore.dispatch(
    appStore.getState().authProps.loggedIn ? resetLoginState(token) : changeLoginState(true, token),
  );
