import type { InTurns } from './inTurns.types';

/** The browser draws the page and answers in between. */
export const inTurns: InTurns = steps => {
  for (const step of steps) setTimeout(step);
};
