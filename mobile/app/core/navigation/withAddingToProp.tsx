import { useState } from 'react';
import { ADDING_TO } from '../theme/constants';
import { withHook } from '../withHook';
import { isPlanning } from './navigationState';

export type WithAddingTo = { addingTo: 'PLAN' | 'SHOPPING_LIST' };

function useAddingTo({ addingTo }: Partial<WithAddingTo>): WithAddingTo {
  const [target] = useState(() => (isPlanning() ? ADDING_TO.PLAN : ADDING_TO.SHOPPING_LIST));
  return { addingTo: addingTo ?? target };
}

/** Where the screen's "add" actions put an item: who came from the plan goes on planning. */
export const withAddingToProp = withHook(useAddingTo);
