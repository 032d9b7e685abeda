import { changeLoginState, resetLoginState } from '../core/actions/sessionActions';
import { appStore } from '../core/store/appStore';

/** Takes the place of a session that is open already, such as a guest's, with all its data. */
export const openSession = (token: string) =>
  appStore.dispatch(
    appStore.getState().authProps.loggedIn ? resetLoginState(token) : changeLoginState(true, token),
  );
