import { memoize } from '../../core/memoize.ts';
import { type Food, foodWithName, LONGEST_NAME, withBroader } from './catalog.ts';
import { besidesClaims, claimsSomething, keepsClaims } from './claims.ts';
import { foodOfProduct } from './productTitles.ts';
import { linesOf, listOf, sectionsOf } from './textFiles.ts';
import { CONNECTIVES, nameOf, wordsOf } from './words.ts';

/** "Corn starch" is cornstarch. */
const keyOf = (words: readonly string[]) => nameOf(words).join('');

const SYNONYMS = new Map(
  linesOf('trueSynonyms.txt').flatMap(line => {
    const [name, others] = line.split(': ');
    return listOf(others).map(other => [keyOf(wordsOf(other)), name] as const);
  }),
);

/** Returns the food that these words mean, unless they only mean a sort of it. */
function foodItself(words: readonly string[]): Food | undefined {
  const food = foodWithName(words);
  const isItself = food && keyOf(wordsOf(food.name)) === keyOf(words);
  return isItself ? food : foodWithName(SYNONYMS.get(keyOf(words)) ?? '');
}

/**
 * Returns whether a text is only the name of a food, or exactly means it: "garbanzo
 * beans" are chickpeas.
 */
export const isFoodItself = (text: string) => foodItself(wordsOf(text)) !== undefined;

/** "Onions, red" are red onions, and "juice orange" is orange juice. */
export function isFoodTurnedAround(text: string) {
  const words = wordsOf(text);
  return (
    words.length <= LONGEST_NAME &&
    !foodWithName(words) &&
    words.some((_, start) => foodItself([...words.slice(start), ...words.slice(0, start)]))
  );
}

/** Words that say how much is wanted, for when, or what everybody expects. */
const TELLS_NO_SORT: ReadonlySet<string> = new Set([
  ...sectionsOf('harmless.txt')
    .filter(({ heading }) => ['amounts in front', 'amounts', 'remarks'].includes(heading))
    .flatMap(({ lines }) => wordsOf(lines.join(' '))),
  ...wordsOf('big small medium large good nice best fresh ripe regular normal plain skinless'),
]);

type Wish = {
  foods: Food[];
  /** The words that tell the sort: "red delicious" of "red delicious apples". */
  telling: string[];
};

const readWish = memoize((text: string): Wish => {
  const words = wordsOf(besidesClaims(text)).filter(word => !/^\d+$/.test(word));
  const wish: Wish = { foods: [], telling: [] };
  let end = words.length;
  while (end > 0) {
    let start = Math.max(0, end - LONGEST_NAME);
    while (start < end && !foodItself(words.slice(start, end))) start++;
    const food = foodItself(words.slice(start, end));
    const last = words[end - 1];
    if (food) wish.foods.push(food);
    else if (!TELLS_NO_SORT.has(last) && !CONNECTIVES.has(last)) wish.telling.push(last);
    end = food ? start : end - 1;
  }
  return wish;
});

/** Returns whether a text asks for a food of any sort: "milk", but not "skim milk". */
export function wantsAnySort(text: string) {
  const { foods, telling } = readWish(text);
  return foods.length <= 1 && telling.length === 0 && !claimsSomething(text);
}

/**
 * Returns whether a product is of the sort that a text asks for. Any cola does for "coke", but not
 * for "diet coke" or "cherry coke".
 */
export const isWantedSort = memoize((text: string, title: string): boolean => {
  const product = foodOfProduct(title)?.food;
  const said = new Set(wordsOf(title));
  const isSaid = (word: string) => said.has(word);
  const { foods, telling } = readWish(text);
  return (
    keepsClaims(text, title) &&
    telling.every(isSaid) &&
    foods.every(
      food => (product && withBroader(product).includes(food)) || wordsOf(food.name).every(isSaid),
    )
  );
});
