import {
  APP_READY,
  CHANGE_LOGIN_STATE,
  LOGIN,
  LOGOUT,
  RESET_LOGIN_STATE,
  SAD_TOAST_SHOWN,
} from './actionTypes';

export const appReady = () => ({ type: APP_READY }) as const;

export const login = () => ({ type: LOGIN }) as const;

export const logUserOut = (payload?: unknown) => ({ type: LOGOUT, payload }) as const;

export const changeLoginState = (loggedIn = false, jwt?: string) =>
  ({ type: CHANGE_LOGIN_STATE, payload: { loggedIn, jwt } }) as const;

/** Signs the present account out and the account of this token in. */
export const resetLoginState = (jwt: string) =>
  ({ type: RESET_LOGIN_STATE, payload: { jwt } }) as const;

export const sadToastShown = (payload: { type: string; error?: unknown }) =>
  ({ type: SAD_TOAST_SHOWN, payload }) as const;
