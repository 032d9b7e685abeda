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
  shopping,
  profile,
  recipe,
  household,
  collections,
  plan,
  store,
};

// An alias of this type couldn't be indexed with a slice that is only known at run time.
export interface RootState extends StateFromReducersMapObject<typeof SLICES> {}

// Each slice names the actions that it answers; the store takes every action there is.
export const reduceSlices = combineReducers(SLICES) as unknown as Reducer<RootState, UnknownAction>;
