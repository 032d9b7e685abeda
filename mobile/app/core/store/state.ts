import {
  combineReducers,
  type Reducer,
  type StateFromReducersMapObject,
  type UnknownAction,
} from 'redux';
import { authProps } from './slices/authProps';
import { collections } from './slices/collections';
import { dynamicLink } from './slices/dynamicLink';
import { household } from './slices/household';
import { modal } from './slices/modal';
import { onboardingProps } from './slices/onboardingProps';
import { getReducer as getProductFilterReducer } from './slices/productFilter';
import { productOptionsCards } from './slices/productOptionsCards';
import { productProps } from './slices/productProps';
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
  productProps,
  productSearchProps,
  onboardingProps,
  authProps,
  dynamicLink,
  modal,
  tooltip,
  productOptionsCards,
  profile,
  household,
  collections,
};

/** What many share. A feature's own part is read with what `addSlice` returned to it. */
// An alias of this type couldn't be indexed with a slice that is only known at run time.
export interface RootState extends StateFromReducersMapObject<typeof SLICES> {}

// Each slice declares only the actions that it handles; the store dispatches every action to it.
const reducers = { ...SLICES } as unknown as Record<string, Reducer>;
let reduceAll = combineReducers(reducers);

export const reduceSlices = (state: RootState | undefined, action: UnknownAction) =>
  reduceAll(state as never, action) as unknown as RootState;

/**
 * Gives a feature its part of the state, also while the store runs already, and returns the selector
 * that reads it. `storedFieldNames` outlive a run.
 */
export function addSlice<State extends object, Action extends { type: string }>(
  name: string,
  reducer: (state: State | undefined, action: Action) => State,
  storedFieldNames: readonly (keyof State & string)[] = [],
) {
  reducers[name] = reducer as unknown as Reducer;
  reduceAll = combineReducers(reducers);
  storeFields(name, storedFieldNames);
  // Until the next action the store doesn't hold the new part.
  const initialState = reducer(undefined, { type: 'SLICE_ADDED' } as never);
  return (state: object): State => (state as Record<string, State>)[name] ?? initialState;
}
