import { type Food, foodWithName, LONGEST_NAME } from './catalog.ts';
import { HARMLESS, HARMLESS_IN_FRONT } from './harmlessWords.ts';
import { isNoFood } from './noFood.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';

// Which food is this? The longest known name at the end of the first phrase tells: "small yellow onion, finely
// chopped" is about onions. Only harmless words may stand behind the name. Any other word there means that
// it isn't known, for "chocolate mousse" is no chocolate: another food is worse than none.

/** What these are depends on the word in front: peanut butter and shea butter are no butter. */
const MADE_OF_WHAT_STANDS_BEFORE: ReadonlySet<string> = new Set(
  'butter milk oil flour cream bean chip cake bread cheese salt water seed pie steak'.split(' '),
);

type Named = { food: Food; start: number };

/** The longest name that ends there. */
function nameEndingAt(words: readonly string[], end: number): Named | undefined {
  for (let start = Math.max(0, end - LONGEST_NAME); start < end; start++) {
    const food = foodWithName(words.slice(start, end));
    if (food) return { food, start };
  }
  return undefined;
}

/** The food that a phrase without connectives is about. */
function headOf(words: readonly string[]) {
  for (let end = words.length; end > 0; end--) {
    const named = nameEndingAt(words, end);
    if (named) return isChanged(words, named.start, end) ? undefined : named.food;
    if (!HARMLESS.has(words[end - 1])) return undefined;
  }
  return undefined;
}

const isChanged = (words: readonly string[], start: number, end: number) =>
  MADE_OF_WHAT_STANDS_BEFORE.has(words[end - 1]) &&
  end - start === 1 &&
  start > 0 &&
  !HARMLESS_IN_FRONT.has(words[start - 1]);

/** Says how much or how, such as "2 cups finely chopped". "Whole cloves" could, too, but nothing follows them. */
const isHarmless = ({ words, next }: Phrase) =>
  words.every(word => HARMLESS_IN_FRONT.has(word)) && !(next === ',' && headOf(words));

/** "Chicken or vegetable stock" begins with chicken stock. */
function sharedHead({ words, next }: Phrase, other?: Phrase) {
  if (!other || !['or', 'and'].includes(next)) return undefined;
  const first = words.filter(word => !HARMLESS.has(word));
  const own = headOf(words);
  const others = headOf(other.words);
  for (let start = 1; start < other.words.length; start++) {
    const food = foodWithName([...first, ...other.words.slice(start)]);
    if (food && !(own && food === others)) return food;
  }
  return undefined;
}

/** The food that a line of a recipe, or what somebody typed, is about. */
export function foodIn(text: string): Food | undefined {
  const phrases = phrasesOf(text);
  for (const [place, phrase] of phrases.entries()) {
    const following = phrases[place + 1];
    if (isHarmless(phrase)) continue;
    // "Juice of 1 lime", "meat from a roast chicken", but "salsa of your choice"
    if (['of', 'from'].includes(phrase.next) && following && !isHarmless(following)) continue;
    return sharedHead(phrase, following) ?? headOf(phrase.words);
  }
  return undefined;
}

export type ProductFood = {
  food: Food;
  /** Without this it is a suggestion: somebody has to look at it. */
  isSure: boolean;
};

/**
 * The food that a shop's product is. Titles begin with a maker's name and praise what they sell, so a phrase in
 * which no food is named says nothing.
 */
export function foodOfProduct(title: string): ProductFood | undefined {
  if (isNoFood(title)) return undefined;
  const phrases = phrasesOf(isPrinted(title) ? writtenOut(title) : title);
  for (const [place, { words, next }] of phrases.entries()) {
    // "Sour Cream & Onion Chips" are chips.
    if (next === 'and' && place + 1 < phrases.length) continue;
    const food = headOf(words);
    if (food) return { food, isSure: true };
    const named = lastFoodNamed(words);
    if (named) return { food: named, isSure: false };
  }
  return undefined;
}

function lastFoodNamed(words: readonly string[]) {
  for (let end = words.length; end > 0; end--) {
    const named = nameEndingAt(words, end);
    if (named) return named.food;
  }
  return undefined;
}
