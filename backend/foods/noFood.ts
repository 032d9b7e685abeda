import { foodWithName, LONGEST_NAME, linesOf } from './catalog.ts';
import { wordsOf } from './words.ts';

/** The shelf of each thing in `things.txt`. */
const SHELVES = new Map<string, string>();
let shelf = '';
for (const line of linesOf('things.txt')) {
  const [, heading] = line.match(/^\[(.+)\]$/) ?? [];
  if (heading) shelf = heading;
  else for (const name of line.split(',')) SHELVES.set(wordsOf(name).join(' '), shelf);
}

/** The words for things that are no food. */
export const THINGS: readonly string[] = [...SHELVES.keys()];

/**
 * Returns whether the word belongs to a longer name of a food: hot dogs aren't for dogs, and angel
 * hair pasta isn't hair.
 */
function isWithinName(words: readonly string[], place: number) {
  for (let start = Math.max(0, place - LONGEST_NAME); start <= place; start++) {
    for (let end = Math.max(place, start + 1) + 1; end <= start + LONGEST_NAME; end++) {
      if (end <= words.length && foodWithName(words.slice(start, end))) return true;
    }
  }
  return false;
}

/** The shelf of the thing that the word there names, or it and the next one: "shampoo", "bath salts". */
export const shelfOfThing = (words: readonly string[], place: number) =>
  SHELVES.get(`${words[place]} ${words[place + 1] ?? ''}`) ??
  (isWithinName(words, place) ? undefined : SHELVES.get(words[place]));

/** Where shops keep what a title is about, if that is no food. */
export function shelfOfNoFood(title: string) {
  const words = wordsOf(title);
  return words.map((_, place) => shelfOfThing(words, place)).find(Boolean);
}
