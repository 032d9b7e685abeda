import { FOODS } from './catalog.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { wordsOf } from './words.ts';

// Recipes contain misspelt words such as "brocolli", "marscapone" and "tumeric". A long unknown
// word is replaced by the most similar word from the names of foods, if there is only one.

const SHORTEST = 6;
/** Words of this length may contain two wrong letters. */
const LONG = 8;

const known = new Set(
  FOODS.flatMap(({ name, otherNames }) => [name, ...otherNames]).flatMap(wordsOf),
);
const knownByLetter = Map.groupBy(
  [...known].filter(word => word.length >= SHORTEST - 1),
  word => word[0],
);

/** Returns how many letters are missing, added, wrong, or swapped with the next one. */
function mistakesBetween(written: string, meant: string) {
  let [beforeLast, last]: number[][] = [
    [],
    Array.from({ length: meant.length + 1 }, (_, at) => at),
  ];
  for (let row = 1; row <= written.length; row++) {
    const current = [row];
    for (let at = 1; at <= meant.length; at++) {
      const isSame = written[row - 1] === meant[at - 1];
      const isSwapped = written[row - 1] === meant[at - 2] && written[row - 2] === meant[at - 1];
      current[at] = Math.min(
        last[at] + 1,
        current[at - 1] + 1,
        last[at - 1] + (isSame ? 0 : 1),
        isSwapped ? beforeLast[at - 2] + 1 : Number.POSITIVE_INFINITY,
      );
    }
    [beforeLast, last] = [last, current];
  }
  return last[meant.length];
}

/** Returns the word that was probably meant. */
export function rightlySpelled(word: string) {
  if (word.length < SHORTEST || known.has(word) || isHarmlessInFront(word)) return word;
  const most = word.length < LONG ? 1 : 2;
  const near = (knownByLetter.get(word[0]) ?? [])
    .filter(({ length }) => Math.abs(length - word.length) <= most)
    .map(meant => ({ meant, mistakes: mistakesBetween(word, meant) }))
    .filter(({ mistakes }) => mistakes <= most)
    .toSorted((a, b) => a.mistakes - b.mistakes);
  const isClear = near.length > 0 && near[0].mistakes < (near[1]?.mistakes ?? most + 1);
  return isClear ? near[0].meant : word;
}
