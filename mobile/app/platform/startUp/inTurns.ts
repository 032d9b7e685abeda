import type { InTurns } from './inTurns.types';

/** A phone expects the root component before the script's first turn ends. */
export const inTurns: InTurns = steps => {
  for (const step of steps) step();
};
