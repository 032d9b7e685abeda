import { withinTime } from '../services/withinTime';

/**
 * A list of orders may take two requests, one after the other, and whoever has pressed "Update"
 * should know within a minute what is the matter.
 */
const LONGEST_ANSWER_MS = 25_000;

/** Gives up a request that a retailer's site doesn't answer. */
export const withinAnswerTime = <Answer>(request: (signal: AbortSignal) => Promise<Answer>) =>
  withinTime(LONGEST_ANSWER_MS, request);
