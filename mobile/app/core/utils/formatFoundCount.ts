import type { Maybe } from './maybe';
import { numberWithCommas } from './numbers';

/** The back end counts results only up to this number. */
const HIGHEST_COUNT = 250;

/** The number of results as text: "0" while it is unknown, and "250+" when there may be more. */
export const formatFoundCount = (count: Maybe<number | ''>) =>
  numberWithCommas(count || 0) + (count === HIGHEST_COUNT ? '+' : '');
