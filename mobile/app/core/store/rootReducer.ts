import { combineReducers, type Reducer, type UnknownAction } from 'redux';
import { LOGOUT } from '../actions/actionTypes';
import { authProps } from './slices/authProps';
import { collections } from './slices/collections';
import { dynamicLink } from './slices/dynamicLink';
import { household } from './slices/household';
import { modal } from './slices/modal';
import { onboardingProps } from './slices/onboardingProps';
import { plan } from './slices/plan';
import { getReducer as getProductFilterReducer } from './slices/productFilter';
import { productOptionsCards } from './slices/productOptionsCards';
import { productProps } from './slices/productProps';
import { productSearchProps } from './slices/productSearchProps';
import { profile } from './slices/profile';
import { recipe } from './slices/recipe';
import { getReducer as getRecipeFilterReducer } from './slices/recipeFilter';
import { shopping } from './slices/shopping';
import { store } from './slices/store';
import { tooltip } from './slices/tooltip';
import type { RootState } from './state';
import { STORED_FIELDS_READ, type StoredFields } from './storedSlices';

const slices = combineReducers({
  recipeFilter: getRecipeFilterReducer(),
  planRecipeFilter: getRecipeFilterReducer('planRecipeFilter', { cookNowFilter: false }),
  collectionRecipeFilter: getRecipeFilterReducer('collectionRecipeFilter', {
    cookNowFilter: false,
  }),
  productFilter: getProductFilterReducer(),
  productProps,
  productSearchProps,
  onboardingProps,
  authProps,
  dynamicLink,
  modal,
  tooltip,
  productOptionsCards,
  shopping,
  profile,
  recipe,
  household,
  collections,
  plan,
  store,
  // Each slice names the actions that it answers; the store takes every action there is.
}) as unknown as Reducer<RootState, UnknownAction>;

function withStoredFields(state: RootState, stored: StoredFields): RootState {
  const restored = Object.entries(stored).map(([slice, fields]) => [
    slice,
    { ...state[slice as keyof StoredFields], ...fields },
  ]);
  return { ...state, ...Object.fromEntries(restored) };
}

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  if (action.type === LOGOUT) return slices(undefined, action);
  if (state && action.type === STORED_FIELDS_READ) {
    return withStoredFields(state, action.payload as StoredFields);
  }
  return slices(state, action);
}
