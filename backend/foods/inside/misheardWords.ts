import { memoize } from '../../core/memoize.ts';
import { WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';

// Finds the words that sound like a misspelt one, although several letters differ:
// "marscapone", "dessicated".

const SHORTEST = 6;
/** Words of this length may contain two mistakes that change their sound. */
const LONG = 8;

/** Letters that are easily mistaken for each other, or aren't heard: "parmezan", "paprica". */
const consonantsOf = (word: string) =>
  word
    .replace(/ph/g, 'f')
    .replace(/[cq]/g, 'k')
    .replace(/z/g, 's')
    .replace(/n/g, 'm')
    .replace(/[aeiouyhw]/g, '');

const soundsOf = (word: string) => consonantsOf(word).replace(/(.)\1+/g, '$1');

const isVowel = (letter: string) => 'aeiouy'.includes(letter);

/** People rarely write a vowel for a consonant: "chickeas" lack a letter and aren't chicken. */
const differenceOf = (written: string, meant: string) =>
  written === meant ? 0 : isVowel(written) === isVowel(meant) ? 1 : 1.5;

/** Returns how many letters are missing, added, wrong, or swapped with the next one. */
function mistakesBetween(written: string, meant: string) {
  let [beforeLast, last]: number[][] = [
    [],
    Array.from({ length: meant.length + 1 }, (_, at) => at),
  ];
  for (let row = 1; row <= written.length; row++) {
    const current = [row];
    for (let at = 1; at <= meant.length; at++) {
      const isSwapped = written[row - 1] === meant[at - 2] && written[row - 2] === meant[at - 1];
      current[at] = Math.min(
        last[at] + 1,
        current[at - 1] + 1,
        last[at - 1] + differenceOf(written[row - 1], meant[at - 1]),
        isSwapped ? beforeLast[at - 2] + 1 : Number.POSITIVE_INFINITY,
      );
    }
    [beforeLast, last] = [last, current];
  }
  return last[meant.length];
}

/**
 * Few people write about foods with a rare word in their names, and fewer misspell it:
 * "bingsu" is no bangus.
 */
const LEAST_NAMES = 3;

/** The words that can be meant, by their first letter, with what is heard of them. */
const wordsByInitial = memoize(() =>
  Map.groupBy(
    Array.from(WORDS_OF_FOODS, word => ({
      word,
      consonants: consonantsOf(word),
      sounds: soundsOf(word),
      times: WORDS_OF_NAMES.get(word) ?? 0,
    })).filter(({ times }) => times >= LEAST_NAMES),
    ({ word }) => word[0],
  ),
);

/** Returns the word that was meant by one with two mistakes, if that is clear. */
export const wordHeard = memoize((written: string) => {
  if (written.length < SHORTEST) return written;
  // People forget letters, but a word with other sounds is another word: saltbush isn't saltfish.
  const consonants = [...new Set(consonantsOf(written))];
  const sounds = soundsOf(written);
  const [best, next] = (wordsByInitial().get(written[0]) ?? [])
    .filter(
      known =>
        // Wrong vowels are heard least: "vinager".
        (written.length >= LONG || sounds === known.sounds) &&
        consonants.every(letter => known.consonants.includes(letter)) &&
        Math.abs(known.word.length - written.length) <= 2 &&
        mistakesBetween(written, known.word) === 2,
    )
    .toSorted((a, b) => b.times - a.times);
  return best && best.times > 2 * (next?.times ?? 0) ? best.word : written;
});

const SHORTEST_HEARD = 4;

/** Returns the first of the words that sounds like a misspelt one: "smothie" is a smoothie. */
export function soundsLikeOneOf(written: string, words: readonly string[]) {
  if (written.length < SHORTEST_HEARD) return undefined;
  const sounds = soundsOf(written);
  const most = written.length < LONG ? 1 : 2;
  return words.find(
    word =>
      word[0] === written[0] && soundsOf(word) === sounds && mistakesBetween(written, word) <= most,
  );
}
