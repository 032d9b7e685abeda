import { numberWithCommas } from './format';
import type { Maybe } from './maybe';

/** The back end stops counting here. */
const HIGHEST_COUNT = 250;

/** The number of results as text: "0" while it is unknown, "250+" when there may be more. */
export const formatFoundCount = (count: Maybe<number | ''>) =>
  numberWithCommas(count || 0) + (count === HIGHEST_COUNT ? '+' : '');
