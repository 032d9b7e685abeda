import type { Maybe } from './maybe';
import { numberWithCommas } from './numbers';

/** The back end counts results only up to this number. */
const HIGHEST_COUNT = 250;

/**
 * The number of results as text: "1 recipe", "0 recipes" while it is unknown, and "250+ recipes" when
 * there may be more.
 */
export const formatFoundCount = (
  count: Maybe<number | ''>,
  things: 'products' | 'recipes' | 'RECIPES',
) =>
  `${numberWithCommas(count || 0)}${count === HIGHEST_COUNT ? '+' : ''} ${count === 1 ? things.slice(0, -1) : things}`;
