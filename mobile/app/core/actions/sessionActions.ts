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

/** Signs out the present account, and signs in the one that this token belongs to. */
export const resetLoginState = (jwt: string) =>
  ({ type: RESET_LOGIN_STATE, payload: { jwt } }) as const;

/** The kind of error that `SAD_TOAST_SHOWN` reports. */
export const SAD_TOAST_ERROR_TYPE = {
  LOGIN_ERROR: 'LOGIN_ERROR',
  CLIENT_NETWORK_ERROR: 'CLIENT_NETWORK_ERROR',
  SERVER_NETWORK_ERROR: 'SERVER_NETWORK_ERROR',
  APP_CRASH_ERROR: 'APP_CRASH_ERROR',
} as const;
export type SadToastErrorType = keyof typeof SAD_TOAST_ERROR_TYPE;

export const sadToastShown = (payload: { type: SadToastErrorType; error?: unknown }) =>
  ({ type: SAD_TOAST_SHOWN, payload }) as const;
