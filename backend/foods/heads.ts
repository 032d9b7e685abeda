import { type Food, foodWithName, LONGEST_NAME } from './catalog.ts';
import { asClaimed } from './claims.ts';
import { isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { shelfOfThing } from './noFood.ts';

// The longest known name at the end of a phrase tells which food it is about. Only harmless words may stand behind
// it. Any other word there means that the food isn't known, for "chocolate mousse" is no chocolate: another food is
// worse than none.

/** Peanut butter and shea butter are no butter: any word in front may change these. */
const CHANGED_BY_ANY_WORD = new Set(
  'butter milk oil flour cream chip syrup relish pudding curd'.split(' '),
);
/** Hanger steak is steak, and tuna steak isn't: a food in front changes these. */
const CHANGED_BY_A_FOOD = new Set('bean cheese fruit salt sprout steak water'.split(' '));

type Named = { food: Food; start: number };

/** The longest name that ends there. */
export function nameEndingAt(words: readonly string[], end: number): Named | undefined {
  for (let start = Math.max(0, end - LONGEST_NAME); start < end; start++) {
    const food = foodWithName(words.slice(start, end));
    if (food) return { food, start };
  }
  return undefined;
}

type Options = {
  /** An unknown word may be the maker's name. */
  mayNameMaker?: boolean;
};

/** Whether the word before a name makes another food of it. */
function isChanged(
  words: readonly string[],
  { food, start }: Named,
  end: number,
  options: Options,
) {
  const name = words.slice(start, end).join(' ');
  if (start > 0 && shelfOfThing(words, start - 1)) return true;
  if (start === 0 || isHarmlessInFront(words[start - 1])) return false;
  if (CHANGED_BY_ANY_WORD.has(name) && !options.mayNameMaker) return true;
  if (!CHANGED_BY_ANY_WORD.has(name) && !CHANGED_BY_A_FOOD.has(name)) return false;
  // "Filet mignon steak" says steak twice.
  return (nameEndingAt(words, start)?.food ?? food) !== food;
}

/** The food that a phrase without connectives is about. */
export const headOf = (words: readonly string[], options: Options = {}) =>
  asClaimed(foodAtEnd(words, options), words);

/** The name at the end of a phrase. Of "sharp cheddar cheese slices", "cheese slices" tells less than what is left. */
function lastName(words: readonly string[]) {
  let last: (Named & { end: number }) | undefined;
  for (let end = words.length; end > 0; end--) {
    const named = nameEndingAt(words, end);
    if (named && named.start < (last?.start ?? end)) last = { ...named, end };
    if (!isHarmless(words[end - 1])) break;
  }
  return last;
}

/** "Spaghetti pasta" is spaghetti. */
function narrowerBefore(words: readonly string[], { food, start }: Named) {
  const before = nameEndingAt(words, start)?.food;
  return before && [...before.countsAs, ...before.madeOf].includes(food.name) ? before : undefined;
}

function foodAtEnd(words: readonly string[], options: Options) {
  // "Bacon turkey", as receipts put it
  if (options.mayNameMaker && words.length === 2 && !foodWithName(words)) {
    const turned = foodWithName(words.toReversed());
    if (turned) return turned;
  }
  const named = lastName(words);
  if (named) {
    const narrower = narrowerBefore(words, named);
    if (narrower) return narrower;
    return isChanged(words, named, named.end, options) ? undefined : named.food;
  }
  // "Chicken boneless breast", "avocado Hass"
  const essential = words.filter(word => !isHarmless(word) || foodWithName([word]));
  return (
    foodWithName(essential) ??
    (essential.length === 2 ? foodWithName(essential.toReversed()) : undefined)
  );
}

/** All foods that some words name, from the left. */
export function foodsNamedIn(words: readonly string[]) {
  const foods: Food[] = [];
  let start = 0;
  while (start < words.length) {
    let end = Math.min(words.length, start + LONGEST_NAME);
    while (end > start && !foodWithName(words.slice(start, end))) end--;
    const food = foodWithName(words.slice(start, end));
    if (food) foods.push(food);
    start = Math.max(end, start + 1);
  }
  return foods;
}
