import type { Maybe } from './maybe';

// A list has the same button in each row, and screen readers only read its label.

/** "Add Whole Milk to shopping list" */
export const addingLabel = (name: Maybe<string>, place: string) =>
  name ? `Add ${name} to ${place}` : `Add to ${place}`;

export const removalLabel = (name: Maybe<string>, place: string) =>
  name ? `Remove ${name} from ${place}` : `Remove from ${place}`;
