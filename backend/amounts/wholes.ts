import { HARDLY_NOTICED, SUBSTITUTES } from '../foods/replacements.ts';
import { foodWithName } from '../foods/whichFood.ts';
import { factsOf } from '../nutrition/foods.ts';

// Recipes ask for the juice of a lemon or the white of an egg, but shops sell the whole.

type Whole = {
  name: string;
  /** How much more it weighs than what it gives. */
  timesAsHeavy: number;
};

/**
 * Rolls and canned tomatoes weigh about as much as what they are made of, and are bought
 * ready-made.
 */
const LEAST_TIMES_AS_HEAVY = 1.3;

const WHOLES = new Map(
  SUBSTITUTES.flatMap(({ wanted, atHand, level }): [string, Whole][] => {
    const isMadeOfIt = foodWithName(wanted)?.madeOf.includes(atHand);
    const given = factsOf(wanted)?.measures.piece;
    const timesAsHeavy = (factsOf(atHand)?.measures.piece ?? 0) / (given ?? Infinity);
    const isPart = level <= HARDLY_NOTICED && isMadeOfIt && timesAsHeavy > LEAST_TIMES_AS_HEAVY;
    return isPart ? [[wanted, { name: atHand, timesAsHeavy }]] : [];
  }),
);

export const PARTS_OF_WHOLES = [...WHOLES.keys()];

/** Returns what one buys to get a food: eggs for egg yolks, lemons for lemon juice. */
export const wholeOf = (food: string | null | undefined) => WHOLES.get(food ?? '');

const PARTS = [
  /\bjuic(?:e|ed|ing)\b/i,
  /\b(?:zest(?:ed)?|rind|peel)\b/i,
  /\byolks?\b/i,
  /\bwhites?\b/i,
];

/**
 * Returns the number of the part that a line of a recipe needs of a fruit or an egg, because
 * another line can use the rest of it. Whatever needs both the zest and the juice needs the whole.
 */
export function partIn(line: string) {
  const parts = [...PARTS.keys()].filter(part => PARTS[part].test(line));
  return parts.length === 1 ? parts[0] : undefined;
}

/** "10 lemons, juiced" are as heavy as any ten lemons. */
export const withoutParts = (line: string) =>
  PARTS.reduce((text, part) => text.replace(part, ''), line);
