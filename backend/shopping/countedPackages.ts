import { memoize } from '../core/memoize.ts';
import { parseLine } from '../recipes/parseLine.ts';
import { SOLD_AS_ONE } from './listItems.ts';
import type { ListItem } from './tables.ts';

// Five steaks are five packages of one steak, although a package weighs a little more.

/**
 * If a line tells the size of its cans, those of the shop may be a little smaller: 5 oz of tuna for
 * 6.
 */
const SAME_SIZE = 1.25;
/** Otherwise a can is any can, but no carton: it may hold twice as much as the usual one. */
const SAME_KIND = 2;

const lineTellsSize = memoize((line: string) => parseLine(line).gramsEach !== null);

/** "2 (28 oz) cans", in a recipe or typed into the list */
export const tellsSize = ({ recipeLine, title }: ListItem) =>
  recipeLine ? lineTellsSize(recipeLine) : /\(\d/.test(title);

/** Whoever wants a chicken of five pounds doesn't want two of four. */
const SAME_WHOLE = 1.4;

/**
 * Returns whether an item counts packages like this one, in which there are so many grams or
 * millilitres: three cans of beans are three cans, whatever their beans weigh.
 */
export function countsSuchPackages(item: ListItem, content: number) {
  const { unitName, gramsOrMlOfOne } = item;
  const ratio = gramsOrMlOfOne && content ? content / gramsOrMlOfOne : undefined;
  const isAlike = (most: number) => ratio !== undefined && Math.max(ratio, 1 / ratio) < most;
  // A chicken, a watermelon, a cauliflower
  if (!unitName) return isAlike(SAME_WHOLE);
  if (!SOLD_AS_ONE.has(unitName)) return false;
  // A bunch is as large as people tie it.
  if (unitName === 'bunch' || ratio === undefined) return true;
  return isAlike(tellsSize(item) ? SAME_SIZE : SAME_KIND);
}
