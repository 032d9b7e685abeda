import type { UnknownAction } from 'redux';
import { LOGOUT } from '../actions/actionTypes';
import { type RootState, reduceSlices } from './state';
import { STORED_FIELDS_READ, type StoredFields } from './storedSlices';

function withStoredFields(state: RootState, stored: StoredFields): RootState {
  const restored = Object.entries(stored).map(([slice, fields]) => [
    slice,
    { ...state[slice as keyof StoredFields], ...fields },
  ]);
  return { ...state, ...Object.fromEntries(restored) };
}

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  if (action.type === LOGOUT) return reduceSlices(undefined, action);
  if (state && action.type === STORED_FIELDS_READ) {
    return withStoredFields(state, action.payload as StoredFields);
  }
  return reduceSlices(state, action);
}
