import { isWithinName } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The things in `things.txt` that aren't food, with their categories. */
const SHELVES = new Map(
  sectionsOf('things.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(listOf).map(name => [wordsOf(name).join(' '), heading] as const),
  ),
);

/** The names of things that aren't food. */
export const THINGS: readonly string[] = [...SHELVES.keys()];

/**
 * Returns the category of the thing that is named by the word at this place, alone or with the next
 * ones: "shampoo", "bath salts", "one a day".
 */
export function shelfOfThing(words: readonly string[], place: number) {
  const [word, second = '', third = ''] = words.slice(place, place + 3);
  return (
    SHELVES.get(`${word} ${second} ${third}`) ??
    SHELVES.get(`${word} ${second}`) ??
    (isWithinName(words, place) ? undefined : SHELVES.get(word))
  );
}

/** "Milk with Vitamin D" and "Vitamin A & D Milk" are food. */
const ENRICHED =
  /\bwith (added )?vitamins?\b|\bvitamins? (enriched|enhanced)\b|(?<=\b(juice|milk)\b.*)\bvitamins? [a-e]\d*\b|\bvitamins? [a-e]\d*\b(?=.* (cereal|juice|milk|yogurt)\b)/i;

/** "Butter, 8 oz Foil" */
const PACKED_IN_FOIL = /(?<=\d ?(oz|g) )foil\b|\bfoil[- ](wrapped|pack|pouch)\b/i;

/** Returns the category of the thing in a title, or undefined if the title is about food. */
export function shelfOfNoFood(title: string) {
  const words = wordsOf(title.replace(ENRICHED, '').replace(PACKED_IN_FOIL, ''));
  return words.map((_, place) => shelfOfThing(words, place)).find(Boolean);
}
