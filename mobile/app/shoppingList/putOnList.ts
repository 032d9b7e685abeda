import { queueListChange } from './saveListChanges';

/** Puts what a recipe needs on the list, or leaves it out. */
export const putOnList = (itemIds: string[], isWanted: boolean) =>
  queueListChange({ kind: 'put', itemIds, isWanted });
