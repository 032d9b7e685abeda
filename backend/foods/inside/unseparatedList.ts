import { brandIn, isMadeBy } from './brands.ts';
import { type Food, foodWithName, LONGEST_NAME } from './catalog.ts';
import { comesInTastes } from './flavors.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { categoryOfNoFood, isNameOfThing } from './noFood.ts';
import { MAKERS, STANDS_ALONE, saysTaste, tellsTasteOf } from './severalThings.ts';
import { CONNECTIVES, wordsOf } from './words.ts';

// "Milk eggs bread" are three things, but "strawberry banana yogurt" is one: what stands in front of
// a food often only tells its taste or its sort. A plural rarely does, and neither does milk.

type Part = {
  text: string;
  /** The words of its name. */
  words: readonly string[];
  /** Undefined for what nobody eats, such as toilet paper. */
  food?: Food;
};

/** Returns the longest name that begins at this place, and where it ends. */
function nameAt(written: readonly string[], start: number): [Part, end: number] | undefined {
  for (let end = Math.min(written.length, start + LONGEST_NAME); end > start; end--) {
    // It counts what follows: "2 whipping cream 3 eggs".
    if (/^\d+$/.test(written[end - 1])) continue;
    const text = written.slice(start, end).join(' ');
    const words = wordsOf(text);
    const food = foodWithName(words);
    if (food || isNameOfThing(words)) return [{ text, words, food }, end];
  }
  return undefined;
}

/** Returns the names in a text with what describes them, or nothing if it says anything else. */
function partsOf(written: readonly string[]) {
  const parts: Part[] = [];
  let start = 0;
  for (let place = 0; place < written.length; ) {
    const [name, end] = nameAt(written, place) ?? [];
    const [word] = wordsOf(written[place]);
    if (name && end) {
      parts.push({ ...name, text: written.slice(start, end).join(' ') });
      start = end;
      place = end;
    } else if (word && isHarmlessInFront(word) && !CONNECTIVES.has(word)) place++;
    else return [];
  }
  return start === written.length ? parts : [];
}

/** Returns whether a brand makes what is named behind it: "fairlife milk chocolate", "Silk almond milk" */
function isBrandOf({ food, words: named, text }: Part, { words }: Part) {
  const isBrand = food?.brands.some(brand => wordsOf(brand).join() === named.join());
  const { brand } = isBrand ? brandIn(text) : {};
  return words.some((_, place) => {
    const made = brand && foodWithName(words.slice(0, place + 1));
    return made && isMadeBy(brand, made);
  });
}

/** Puts brands together with what they make. */
function withBrands(parts: readonly Part[]) {
  const joined: Part[] = [];
  for (const part of parts.toReversed()) {
    const next = joined.at(-1);
    if (next && isBrandOf(part, next)) next.text = `${part.text} ${next.text}`;
    else joined.push({ ...part });
  }
  return joined.reverse();
}

/** "Milk oat", "peas carrots", "k-cups dark roast", "almond milk vanilla" */
const isOneFood = ([{ words, food }, next, ...others]: readonly Part[]) =>
  others.length === 0 &&
  ([
    [...next.words, ...words],
    [...words, 'and', ...next.words],
  ].some(foodWithName) ||
    (food && food === next.food) ||
    tellsTasteOf(words.join(' '), next.words.join(' ')));

const isPlural = ({ text, words, food }: Part) =>
  /s$/i.test(text) &&
  !text.toLowerCase().endsWith(words[words.length - 1]) &&
  // "Hershey's cocoa"
  !food?.brands.some(brand => wordsOf(brand).join() === words.join());

/** Whatever they stand in front of is another food, if it neither comes in tastes nor is baked. */
const NO_TASTES = new Set(['Milk & Cream', 'Bread & Tortillas', 'Coffee & Tea']);

/** Whether nothing in front could tell the taste: "orange juice" has told it already. */
const hasNoOtherTaste = ({ food, words }: Part) =>
  !food || !comesInTastes(food) || saysTaste(words);

/** "Strawberry yogurt", "peanut butter cookies", but no "bread cheese" and no "bacon sausage" */
const TASTES = /^(Produce|Baking Goods|Snacks|Condiment & Toppings)$/;

const mayBeAnother = (part: Part, next: Part) =>
  hasNoOtherTaste(next) || !TASTES.test(part.food?.section.category ?? '');

const shelfOf = ({ text, food }: Part) => food?.section.subcategory ?? categoryOfNoFood(text);

/** "Dawn dish soap", "Huggies diapers", but not "shampoo body wash" */
function isMakerOf(part: Part, next: Part) {
  if (shelfOf(part) !== shelfOf(next)) return false;
  if (MAKERS.test(part.text)) return true;
  const isThing = isPlural(part) || STANDS_ALONE.test(part.text.toLowerCase());
  return !part.food && !part.text.includes(' ') && !isThing;
}

const isSurelyAnother = (part: Part, next: Part) =>
  isPlural(part) ||
  (NO_TASTES.has(part.food?.section.subcategory ?? '') &&
    next.food !== undefined &&
    hasNoOtherTaste(next) &&
    next.food.section.category !== 'Bakery') ||
  // "Toilet paper paper towels", but not "paper towel holder"
  (!part.food && !next.food && next.words.length > 1);

/** "Chicken rice broccoli", "sugar flour salt": nobody would call a single thing so. */
const arePlainFoods = (parts: readonly Part[]) =>
  parts.length > 2 &&
  parts.every(({ food }) => food && !comesInTastes(food)) &&
  /^(Produce|Baking Goods)$/.test(parts[parts.length - 1].food?.section.category ?? '');

/** There are such foods, but among others on a list, two are meant: "milk bread eggs". */
const MOSTLY_TWO = /^(?:milk bread|bread cheese)$/i;
const withRareFoodsApart = (things: readonly string[]) =>
  things.flatMap(thing => (MOSTLY_TWO.test(thing) ? thing.split(' ') : thing));

/**
 * Returns the things that a text lists without any sign between them, or nothing if it may be about
 * a single one.
 */
export function thingsWithoutSigns(text: string): string[] | undefined {
  // "Ramen noodles (chicken)", "milk → eggs"
  if (/\(|(?:^|\s)[^\p{L}\p{N}\s]+(?:\s|$)/u.test(text)) return undefined;
  const parts = withBrands(partsOf(text.trim().split(/\s+/)));
  if (parts.length < 2 || isOneFood(parts)) return undefined;
  const pairs = parts.slice(1).map((next, place) => [parts[place], next] as const);
  const isSure = pairs.some(pair => !isMakerOf(...pair) && isSurelyAnother(...pair));
  if (!isSure && !arePlainFoods(parts)) return undefined;
  const things = [parts[0].text];
  for (const pair of pairs) {
    const [, { text }] = pair;
    const isOther = isSurelyAnother(...pair) || mayBeAnother(...pair);
    if (isOther && !isMakerOf(...pair)) things.push(text);
    else things[things.length - 1] += ` ${text}`;
  }
  return things.length > 1 ? withRareFoodsApart(things) : undefined;
}
