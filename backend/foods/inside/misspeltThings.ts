import { memoize } from '../../core/memoize.ts';
import { soundsLikeOneOf } from './misheardWords.ts';
import { categoryOfNoFood, THINGS } from './noFood.ts';
import { isForeign } from './spelling.ts';
import { wordsOf, writtenWordsOf } from './words.ts';

const SHORTEST_PART = 3;
const SHORTEST_MISSPELT = 5;

const wordsOfThings = memoize(() => new Set(THINGS.flatMap(name => name.split(' '))));

/** Returns "paper towels" for "papertowels". */
function withSpaceBack(word: string) {
  for (let end = SHORTEST_PART; end <= word.length - SHORTEST_PART; end++) {
    const parts = [word.slice(0, end), word.slice(end)];
    if (parts.every(part => wordsOf(part).every(one => wordsOfThings().has(one)))) {
      return parts.join(' ');
    }
  }
  return undefined;
}

/** "Milch" isn't a misspelt mulch, but German milk. */
const mayBeMisspelt = (word: string) => word.length >= SHORTEST_MISSPELT && isForeign(word);

const spelled = (word: string) =>
  withSpaceBack(word) ??
  (mayBeMisspelt(word) ? soundsLikeOneOf(wordsOf(word)[0], [...wordsOfThings()]) : undefined) ??
  word;

/** Returns the name of a household good without its typing errors. */
export const spelledThing = (text: string) => writtenWordsOf(text).map(spelled).join(' ');

/**
 * Returns the category of a thing whose name is misspelt: "deoderant", "dogfood", "tooth paste".
 */
export function categoryOfMisspeltThing(text: string) {
  return categoryOfNoFood(writtenWordsOf(text).join('')) ?? categoryOfNoFood(spelledThing(text));
}
