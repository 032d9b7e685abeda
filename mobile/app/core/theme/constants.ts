export {
  MAX_MOBILE_WIDTH,
  MAX_WEB_WIDTH,
  SHORT_HEADER_MAX_WIDTH,
} from '../../platform/screenLimits';

/** Where an "add" action puts an item. */
export const ADDING_TO = {
  PLAN: 'PLAN',
  CART: 'CART',
  SHOPPING_LIST: 'SHOPPING_LIST',
} as const;
export type AddingTo = keyof typeof ADDING_TO;

/** The kind of error that `SAD_TOAST_SHOWN` reports. */
export const SAD_TOAST_ERROR_TYPE = {
  LOGIN_ERROR: 'LOGIN_ERROR',
  CLIENT_NETWORK_ERROR: 'CLIENT_NETWORK_ERROR',
  SERVER_NETWORK_ERROR: 'SERVER_NETWORK_ERROR',
  APP_CRASH_ERROR: 'APP_CRASH_ERROR',
} as const;
export type SadToastErrorType = keyof typeof SAD_TOAST_ERROR_TYPE;
