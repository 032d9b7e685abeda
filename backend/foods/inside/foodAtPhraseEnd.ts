import { type Food, foodWithName, LONGEST_NAME, WORDS_OF_FOODS } from './catalog.ts';
import { absentIn, asClaimed, withoutClaims } from './claims.ts';
import { isDoneToFood, isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { categoryOfThing } from './noFood.ts';
import { linesOf, listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

// The longest known name at the end of a phrase is the food that it is about. Only harmless words
// may follow the name. With any other word there, the food counts as unknown: "walnut whirligigs"
// aren't walnuts, and a wrong food is worse than none.

/** The groups of `wordsThatChangeFood.txt`, which explains them. */
const [CHANGED_BY_ANY_WORD, NOT_BY_MAKERS, CHANGED_BY_A_FOOD] = sectionsOf(
  'wordsThatChangeFood.txt',
).map(({ lines }) => new Set(lines.flatMap(listOf).map(name => wordsOf(name).join(' '))));

type Named = { food: Food; start: number };

/** Returns the longest name that ends at this place. */
export function nameEndingAt(words: readonly string[], end: number): Named | undefined {
  for (let start = Math.max(0, end - LONGEST_NAME); start < end; start++) {
    const food = foodWithName(words.slice(start, end));
    if (food) return { food, start };
  }
  return undefined;
}

type Options = {
  /** Set for titles of products, where an unknown word may be the maker's name. */
  mayNameMaker?: boolean;
};

/** Returns whether the word in front of a name makes it a different food. */
function isChanged(
  words: readonly string[],
  { food, start }: Named,
  end: number,
  options: Options,
) {
  const name = words.slice(start, end).join(' ');
  // "A mug of rice"
  if (start === 0 || isHarmlessInFront(words[start - 1])) return false;
  if (categoryOfThing(words, start - 1)) return true;
  const before = nameEndingAt(words, start)?.food;
  // "Whole Milk Butter"
  if ([before, food].every(one => one?.contains.includes('Milk'))) return false;
  const mayBeMaker = options.mayNameMaker && NOT_BY_MAKERS.has(name);
  if (CHANGED_BY_ANY_WORD.has(name) && !mayBeMaker) return true;
  if (!CHANGED_BY_ANY_WORD.has(name) && !CHANGED_BY_A_FOOD.has(name)) return false;
  // "Filet mignon steak" names the same food twice.
  return (before ?? food) !== food;
}

/** "Granola bars nut free" contain no nuts. */
const withoutClaimAtEnd = (words: readonly string[]) =>
  words.length > 2 && words.at(-1) === 'free' ? words.slice(0, -2) : words;

/** Returns the food that a phrase without connectives is about. */
export const headOf = (words: readonly string[], options: Options = {}) =>
  asClaimed(foodAtEnd(withoutClaimAtEnd(words), options), words);

/** The lines of `forms.txt`, which explains them. */
const SHELVES_BY_FORM: ReadonlyMap<string, readonly string[]> = new Map(
  linesOf('forms.txt').flatMap(line => {
    const [forms, shelves] = line.split(': ').map(listOf);
    return forms.map(form => [form, shelves] as const);
  }),
);

/**
 * Returns whether the word at this place only says in which form the food in front of it is sold.
 */
function isUsualForm(words: readonly string[], place: number) {
  let end = place;
  // "Veal shoulder roast"
  while (end > 0 && SHELVES_BY_FORM.has(words[end - 1])) end--;
  const shelf = nameEndingAt(words, end)?.food.section.subcategory;
  return shelf !== undefined && SHELVES_BY_FORM.get(words[place])?.includes(shelf);
}

/**
 * Returns whether a text says that there is none of the food that ends at this place: "nut-free
 * snacks".
 */
const isAbsent = (words: readonly string[], end: number) =>
  words[end] === 'free' && absentIn(words.slice(end - 1, end + 2)).length > 0;

/**
 * Returns the last name in a phrase, without harmless words behind it. In "sharp cheddar cheese
 * slices" that is "cheddar cheese", although "cheese slices" is a name, too.
 */
function lastName(words: readonly string[]) {
  let last: (Named & { end: number }) | undefined;
  for (let end = words.length; end > 0; end--) {
    const named = isAbsent(words, end) ? undefined : nameEndingAt(words, end);
    if (named && named.start < (last?.start ?? end)) last = { ...named, end };
    if (!isHarmless(words[end - 1]) && (last || !isUsualForm(words, end - 1))) break;
  }
  return last;
}

/** Returns the words in front of the last name. */
export const beforeLastName = (words: readonly string[]) =>
  words.slice(0, lastName(words)?.start ?? words.length);

/** Returns the words behind the last name in a phrase, whatever they are. */
export function behindLastName(words: readonly string[]) {
  let end = words.length;
  while (end > 0 && !nameEndingAt(words, end)) end--;
  return words.slice(end);
}

/** Returns whether a food is a nut of one kind. */
export const isNut = ({ contains, section }: Food) =>
  section.subcategory === 'Nuts & Sweets' && contains.join() === 'Tree Nuts';

/** Returns the more specific food in front of a name: "Colby Jack Deli Sliced Cheese". */
function narrowerBefore(words: readonly string[], { food, start }: Named) {
  const end = words.findLastIndex((word, place) => place < start && !isHarmless(word)) + 1;
  const before = (nameEndingAt(words, start) ?? nameEndingAt(words, end))?.food;
  const isNarrower =
    before &&
    ([...before.countsAs, ...before.madeOf].includes(food.name) ||
      // "Burrata Cheese"
      before.section.subcategory.toLowerCase() === food.name ||
      // "Mackerel Steaks", "Pork Porterhouse"
      (food.name === 'steak' &&
        before.section.category === 'Meat & Seafood' &&
        !food.countsAs.includes(before.name)) ||
      (food.name === 'mixed fruit' &&
        words[start] === 'fruit' &&
        before.section.subcategory === 'Fruits') ||
      // "Pecan Nuts"
      (food.name === 'mixed nuts' && words[start] === 'nut' && isNut(before)));
  return isNarrower ? before : undefined;
}

/** Returns whether one food contains every allergen of another. */
const containsAllOf = (food: Food, { contains }: Food) =>
  contains.every(content => food.contains.includes(content));

/**
 * Returns the food whose name is interrupted by words that belong to no name: "smoked sockeye
 * salmon", "ground Angus beef", "chocolate lowfat milk".
 */
function interruptedName(words: readonly string[], start: number, end = words.length) {
  const name = words.slice(start, end);
  const plain = foodWithName(name);
  const essential = name.slice(name.findIndex(word => !isHarmless(word)));
  const isSame = plain !== undefined && foodWithName(essential) === plain;
  for (let place = start - 1; place >= 0; place--) {
    // "Egg-free mayo" and "eggless mayo" are no egg mayo.
    if (['free', 'less'].includes(words[place + 1])) continue;
    const food = foodWithName([words[place], ...name]);
    if (food) return food;
    // "Almond Greek yogurt" contains milk, unlike almond yogurt.
    const other = isSame ? foodWithName([words[place], ...essential]) : undefined;
    if (other && plain && containsAllOf(other, plain)) return other;
    if (WORDS_OF_FOODS.has(words[place]) && !isHarmless(words[place])) return undefined;
  }
  return undefined;
}

export const isProduce = (food?: Food) => food?.section.category === 'Produce';

/**
 * Receipts turn names around: "grapes cotton candy". Of fruit and vegetables they often tell more
 * than one sort: "pepper green sweet". "Crisp apples" are in the usual order.
 */
export function turnedAround(words: readonly string[]) {
  const [first, ...others] = words;
  if (others.length === 0 || isHarmless(first) || foodWithName(words)) return undefined;
  const name = [...others, first];
  const food = foodWithName(name);
  // Tillamook Bay oysters aren't by Oyster Bay.
  const isMaker = food?.brands.some(brand => wordsOf(brand).join() === name.join());
  const whole = isMaker ? undefined : food;
  if (whole || others.some(isDoneToFood)) return whole;
  const named = foodsNamedIn(others);
  return others
    .map(sort => foodWithName([sort, first]))
    .find(food => isProduce(food) && named.every(other => other === food));
}

function foodAtEnd(words: readonly string[], options: Options) {
  const turned = options.mayNameMaker ? turnedAround(words) : undefined;
  if (turned) return turned;
  const named = lastName(words);
  if (named) {
    // "Pineapple Dried"
    const behind = words.slice(named.end, named.end + 1);
    const sort = foodWithName([...behind, ...words.slice(named.start, named.end)]);
    if (options.mayNameMaker && behind.length > 0 && sort) return sort;
    const narrower = narrowerBefore(words, named) ?? interruptedName(words, named.start, named.end);
    if (narrower) return narrower;
    return isChanged(words, named, named.end, options) ? undefined : named.food;
  }
  // Words can be in another order: "chicken boneless breast", "avocado Hass".
  const essential = withoutClaims(words).filter(word => !isHarmless(word) || foodWithName([word]));
  return (
    foodWithName(essential) ??
    (essential.length === 2 ? foodWithName(essential.toReversed()) : undefined) ??
    (options.mayNameMaker ? interruptedName(words, words.length - 1) : undefined)
  );
}

/**
 * Returns all foods that are named in the words, from left to right. They are read from the end,
 * where the name of a product stands: "dill pickle chips" are pickles.
 */
export function foodsNamedIn(words: readonly string[]) {
  const foods: Food[] = [];
  let end = words.length;
  while (end > 0) {
    const named = isAbsent(words, end) ? undefined : nameEndingAt(words, end);
    if (named) foods.unshift(named.food);
    end = named?.start ?? end - 1;
  }
  return foods;
}
