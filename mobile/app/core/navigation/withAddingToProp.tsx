import { useState } from 'react';
import { withHook } from '../withHook';
import { isPlanning } from './navigationState';

/** Where a screen's "add" button puts an item. */
export const ADDING_TO = {
  PLAN: 'PLAN',
  CART: 'CART',
  SHOPPING_LIST: 'SHOPPING_LIST',
  NEW_PLAN: 'NEW_PLAN',
} as const;
export type AddingTo = keyof typeof ADDING_TO;

type WithAddingTo = { addingTo: 'PLAN' | 'SHOPPING_LIST' };

function useAddingTo({ addingTo }: Partial<WithAddingTo>): WithAddingTo {
  const [target] = useState(() => (isPlanning() ? ADDING_TO.PLAN : ADDING_TO.SHOPPING_LIST));
  return { addingTo: addingTo ?? target };
}

/**
 * Tells a screen where its "add" buttons put an item: into the meal plan, when the user came from
 * there.
 */
export const withAddingToProp = withHook(useAddingTo);
