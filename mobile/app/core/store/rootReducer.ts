import type { UnknownAction } from 'redux';
import { LOGOUT, STORED_FIELDS_READ } from '../actions/actionTypes';
import { type RootState, reduceSlices } from './state';

function withStoredFields(state: RootState, stored: object): RootState {
  const restored = Object.entries(stored).map(([slice, fields]) => [
    slice,
    { ...state[slice as keyof RootState], ...fields },
  ]);
  return { ...state, ...Object.fromEntries(restored) };
}

/**
 * Whoever has signed out may already have opened the sheet for signing in again, while the last
 * changes were still being saved.
 */
const afterLogout = (state?: RootState) =>
  state && !state.authProps.loggedIn ? ({ modal: state.modal } as RootState) : undefined;

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  const next = reduceSlices(action.type === LOGOUT ? afterLogout(state) : state, action);
  return action.type === STORED_FIELDS_READ
    ? withStoredFields(next, action.payload as object)
    : next;
}
