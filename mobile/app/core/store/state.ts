import {
  combineReducers,
  type Reducer,
  type StateFromReducersMapObject,
  type UnknownAction,
} from 'redux';
import { authProps } from './slices/authProps';
import { dynamicLink } from './slices/dynamicLink';
import { household } from './slices/household';
import { modal } from './slices/modal';
import { onboardingProps } from './slices/onboardingProps';
import { getReducer as getProductFilterReducer } from './slices/productFilter';
import { productOptionsCards } from './slices/productOptionsCards';
import { productSearchProps } from './slices/productSearchProps';
import { profile } from './slices/profile';
import { getReducer as getRecipeFilterReducer } from './slices/recipeFilter';
import { tooltip } from './slices/tooltip';
import { storeFields } from './storedSlices';

const SLICES = {
  recipeFilter: getRecipeFilterReducer(),
  planRecipeFilter: getRecipeFilterReducer('planRecipeFilter', { cookNowFilter: false }),
  collectionRecipeFilter: getRecipeFilterReducer('collectionRecipeFilter', {
    cookNowFilter: false,
  }),
  productFilter: getProductFilterReducer(),
  productSearchProps,
  onboardingProps,
  authProps,
  dynamicLink,
  modal,
  tooltip,
  productOptionsCards,
  profile,
  household,
};

/**
 * The slices that several features use. To read a feature's own slice, use the selector that
 * `addSlice` returned.
 */
// An interface, because a type alias couldn't be indexed with a slice name that is only known at
// run time.
export interface RootState extends StateFromReducersMapObject<typeof SLICES> {}

// Each slice declares only the actions that it handles, but the store sends every action to every
// slice.
const reducers = { ...SLICES } as unknown as Record<string, Reducer>;
let reduceAll = combineReducers(reducers);

export const reduceSlices = (state: RootState | undefined, action: UnknownAction) =>
  reduceAll(state as never, action) as unknown as RootState;

/**
 * Adds a feature's slice to the store, even while the store is running, and returns the selector
 * that reads it. The fields in `storedFieldNames` are restored at the next start.
 */
export function addSlice<State extends object, Action extends { type: string }>(
  name: string,
  reducer: (state: State | undefined, action: Action) => State,
  storedFieldNames: readonly (keyof State & string)[] = [],
) {
  reducers[name] = reducer as unknown as Reducer;
  reduceAll = combineReducers(reducers);
  storeFields(name, storedFieldNames);
  // The store contains the new slice only after the next action.
  const initialState = reducer(undefined, { type: 'SLICE_ADDED' } as never);
  return (state: object): State => (state as Record<string, State>)[name] ?? initialState;
}
