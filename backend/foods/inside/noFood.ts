import { foodWithName, isWithinName } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { plainerWording } from './wording.ts';
import { wordsOf } from './words.ts';

/** The things in `notFood.txt` that aren't food, with their categories. */
const CATEGORIES = new Map(
  sectionsOf('notFood.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(listOf).map(name => [wordsOf(name).join(' '), heading] as const),
  ),
);

export const isNameOfThing = (words: readonly string[]) => CATEGORIES.has(words.join(' '));

/** The number of words in the longest name of a thing. */
const LONGEST = 3;

/** The names of things that aren't food. */
export const THINGS: readonly string[] = [...CATEGORIES.keys()];

/** Returns the thing that is named by the word at this place, alone or with the next ones. */
function thingAt(words: readonly string[], place: number) {
  for (let count = Math.min(LONGEST, words.length - place); count > 0; count--) {
    const name = words.slice(place, place + count);
    const category = CATEGORIES.get(name.join(' '));
    if (category && !isWithinName(words, place, count)) return { name, category };
  }
  return undefined;
}

/** Returns the categories of all things in a text: dish soap is no soap for people. */
export function categoriesOfThings(words: readonly string[]) {
  const categories = new Set<string>();
  let end = 0;
  for (const place of words.keys()) {
    const thing = thingAt(words, place);
    if (!thing || place + thing.name.length <= end) continue;
    end = place + thing.name.length;
    categories.add(thing.category);
  }
  return categories;
}

/** Returns the category of the thing at this place: "shampoo", "bath salts", "one a day". */
export const categoryOfThing = (words: readonly string[], place: number) =>
  thingAt(words, place)?.category;

/**
 * Returns whether a title names no other thing than a text does: allergy tablets don't help
 * against headaches.
 */
export function namesNoOtherThing(title: string, text: string) {
  const wanted = new Set(wordsOf(text));
  const words = wordsOf(title.replace(/\b(double|triple|mega) rolls?\b/i, ''));
  return words.every(
    (_, place) => thingAt(words, place)?.name.every(word => wanted.has(word)) ?? true,
  );
}

const withoutWhatFoodSays = plainerWording('food that sounds like other things');

/** These only tell the category if nothing else does: "Unscented Dish Soap". */
const SAID_OF_ALL_THINGS = new Set(['adult', 'fragrance', 'scent', 'scented', 'unscented']);

/** Makers of drinks choose any name: "Black Cat Espresso 12 oz", "Scented Green Tea". */
const DRINK_AT_END = /\b(ale|brew|coffee|espresso|ipa|lager|stout|tea|wine)\b(?=[^a-z]*(\d|$))/i;
const IN_NAMES_OF_DRINKS = new Set(['cat', 'dog', 'scented', 'stamp']);

/** Returns the category of the thing in a title, or undefined if the title is about food. */
export function categoryOfNoFood(title: string) {
  const text = withoutWhatFoodSays(title);
  const main = wordsOf(text.split(/\bwith\b/i)[0]);
  // "Hard Candy with Bird Pen"
  const words = main.some(word => foodWithName([word])) ? main : wordsOf(text);
  const isDrink = DRINK_AT_END.test(title);
  const things = words.flatMap((word, place) => {
    const category =
      isDrink && IN_NAMES_OF_DRINKS.has(word) ? undefined : categoryOfThing(words, place);
    return category ? [{ word, category }] : [];
  });
  return (things.find(({ word }) => !SAID_OF_ALL_THINGS.has(word)) ?? things[0])?.category;
}
