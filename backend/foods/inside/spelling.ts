import { memoize } from '../../core/memoize.ts';
import { foodWithName, NAMES_TO_JOIN, WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { HARMLESS_WORDS, isHarmlessInFront } from './harmlessWords.ts';
import { fullFormsOf } from './shortForms.ts';
import { WORDS_THAT_TELL } from './tellingWords.ts';
import { CONNECTIVES, wordsOf } from './words.ts';

// Recipes contain misspelt words such as "brocolli", "marscapone" and "tumeric". A long unknown
// word is replaced by the most similar word from the names of foods, if there is only one.

const SHORTEST = 5;
/** Words of this length may contain two wrong letters. */
const LONG = 8;

/** A short word with one letter more is more likely another one: plates aren't pâté. */
const mayBeMeant = (word: string, meant: string) =>
  word.length > SHORTEST || word.length <= meant.length || /(.)\1/.test(word);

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

const KEYS = ['qwertyuiop', 'asdfghjkl', 'zxcvbnm'];

/** Returns whether only one key was missed, and the one next to it was hit: "cornflout". */
function isMistyped(written: string, meant: string) {
  if (written.length < LONG || written.length !== meant.length) return false;
  const [wrong, ...others] = [...written].keys().filter(at => written[at] !== meant[at]);
  const keys = [written[wrong] + meant[wrong], meant[wrong] + written[wrong]];
  return others.length === 0 && KEYS.some(row => keys.some(pair => row.includes(pair)));
}

/** So few names of foods contain a rare word. */
const RARELY_NAMED = 3;

const timesNamed = (word: string) => WORDS_OF_NAMES.get(word) ?? 0;

/** Shorter words are units: "2 c milk". */
const SHORTEST_FORM = 3;

/** Many words look like verbs, but "condesed" and "evaprated" milk isn't plain milk. */
const isKnown = (word: string) =>
  WORDS_OF_NAMES.has(word) || HARMLESS_WORDS.has(word) || WORDS_THAT_TELL.has(word);

/** Names of makers don't explain a compound: "saltbush". */
const isPlainWord = (word: string) =>
  WORDS_OF_FOODS.has(word) || HARMLESS_WORDS.has(word) || WORDS_THAT_TELL.has(word);

const inFull = (word: string) =>
  word.length < SHORTEST_FORM || WORDS_OF_FOODS.has(word) || isHarmlessInFront(word)
    ? undefined
    : fullFormsOf(word)[0];

const SHORTEST_JOINED = 3;
/** "Worcestershiresauce" */
const LONGEST_COMPOUND = 30;

/** Returns the words of which an unknown one consists, if it is a compound: "wholewheat", "soyalecithin". */
export const partsOfCompound = memoize((word: string): readonly string[] => {
  if (word.length > LONGEST_COMPOUND || isKnown(word) || CONNECTIVES.has(word)) return [word];
  if (foodWithName(word)) return [word];
  for (let end = word.length - SHORTEST_JOINED; end >= SHORTEST_JOINED; end--) {
    const parts = [word.slice(0, end), word.slice(end)].flatMap(wordsOf);
    if (parts.every(isPlainWord) && parts.some(part => WORDS_OF_FOODS.has(part))) return parts;
  }
  return [word];
});

/** Returns what was probably meant by a written word: "brocolli" is broccoli, "yog" is yogurt. */
export function wordsMeantBy(written: string) {
  return wordsOf(written).flatMap(word => {
    const full = inFull(written) ?? inFull(word);
    if (full) return wordsOf(full);
    if (isKnown(word) || word.length < SHORTEST_FORM) return word;
    const parts = partsOfCompound(word);
    if (parts.length > 1) return parts;
    // "Jucie" is no plural.
    return [word, written].map(rightlySpelled).find(isKnown) ?? word;
  });
}

/** Returns whether nothing here knows a word, even though it may be misspelt. */
export const isForeign = (word: string) =>
  word.length >= SHORTEST_FORM &&
  /^\p{L}+$/u.test(word) &&
  !isKnown(word) &&
  !isHarmlessInFront(word) &&
  !NAMES_TO_JOIN.has(word) &&
  !foodWithName(word) &&
  partsOfCompound(word).length === 1;

/**
 * Returns what was probably meant by the words of a phrase. Next to a foreign word, another one is neither
 * misspelt nor shortened: "vitello tonnato" holds no tomato, and Danish "alm. løg" no almonds.
 */
export function wordsMeantIn(phrase: readonly string[]) {
  const meant: string[] = [];
  for (const written of phrase) {
    const [word] = wordsOf(written);
    // In "chicken stock pots", "pots" isn't short for potatoes.
    const belongs = meant.length > 0 && foodWithName([...meant.slice(-1), word]);
    const words = belongs ? [word] : wordsMeantBy(written);
    if (words.some(isForeign)) return phrase.flatMap(wordsOf).flatMap(partsOfCompound);
    meant.push(...words);
  }
  return meant;
}

/** What can be meant, with what is heard of it. It is the same for each misspelt word. */
const MEANT = Map.groupBy(
  Array.from(WORDS_OF_FOODS, meant => ({
    meant,
    consonants: consonantsOf(meant),
    sounds: soundsOf(meant),
    times: timesNamed(meant),
  })),
  ({ meant }) => meant[0],
);

const rightlySpelled = memoize((word: string) => {
  if (word.length < SHORTEST) return word;
  // People forget letters, but a word with other sounds is another word: saltbush isn't saltfish.
  const consonants = [...new Set(consonantsOf(word))];
  const sounds = soundsOf(word);
  const near = (MEANT.get(word[0]) ?? []).flatMap(known => {
    const { meant, times } = known;
    // Few people write about rare foods, and fewer misspell them: "bingsu" is no bangus.
    const isRare = word.length === SHORTEST || times < RARELY_NAMED;
    // Wrong vowels are heard least: "vinager".
    const most = isRare || (word.length < LONG && sounds !== known.sounds) ? 1 : 2;
    const mayBeIt = Math.abs(meant.length - word.length) <= most && mayBeMeant(word, meant);
    const hasSameSounds = consonants.every(letter => known.consonants.includes(letter));
    if (!mayBeIt || !(hasSameSounds || isMistyped(word, meant))) return [];
    const mistakes = mistakesBetween(word, meant);
    return mistakes <= most ? [{ meant, times, mistakes }] : [];
  });
  const [best, next] = near.toSorted((a, b) => a.mistakes - b.mistakes || b.times - a.times);
  const isClear = !next || best.mistakes < next.mistakes || best.times > 2 * next.times;
  return best && isClear ? best.meant : word;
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
