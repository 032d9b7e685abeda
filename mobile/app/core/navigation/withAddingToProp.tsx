import { useState } from 'react';
import { withHook } from '../withHook';
import { isPlanning } from './navigationState';

/** Where an "add" action puts an item. */
export const ADDING_TO = {
  PLAN: 'PLAN',
  CART: 'CART',
  SHOPPING_LIST: 'SHOPPING_LIST',
  NEW_PLAN: 'NEW_PLAN',
} as const;
export type AddingTo = keyof typeof ADDING_TO;

export type WithAddingTo = { addingTo: 'PLAN' | 'SHOPPING_LIST' };

function useAddingTo({ addingTo }: Partial<WithAddingTo>): WithAddingTo {
  const [target] = useState(() => (isPlanning() ? ADDING_TO.PLAN : ADDING_TO.SHOPPING_LIST));
  return { addingTo: addingTo ?? target };
}

/** Where the screen's "add" actions put an item: who came from the plan goes on planning. */
export const withAddingToProp = withHook(useAddingTo);
