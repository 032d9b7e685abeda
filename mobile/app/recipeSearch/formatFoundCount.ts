import { numberWithCommas } from '../core/utils/format';
import type { Maybe } from '../core/utils/maybe';

/** The back end stops counting here. */
const HIGHEST_COUNT = 250;

/** How much was found: "0" while it isn't known, "250+" when there may be more. */
export const formatFoundCount = (count: Maybe<number | ''>) =>
  numberWithCommas(count || 0) + (count === HIGHEST_COUNT ? '+' : '');
