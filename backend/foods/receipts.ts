import { NAMES, WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { HARMLESS_WORDS } from './harmlessWords.ts';
import { THINGS } from './noFood.ts';
import { SHORT_FORMS } from './shortForms.ts';
import { nameOf, wordsOf } from './words.ts';

// Receipts have room for some twenty letters, so that ground turkey becomes "GRND TRKY". Most words
// lose their vowels or their end. Those in `receipts.txt` are shortened in other ways.

/** Every word in the catalog's names, with the number of names that contain it. */
const vocabulary = new Map(WORDS_OF_NAMES);
for (const word of [...HARMLESS_WORDS, ...THINGS].flatMap(wordsOf)) {
  if (!vocabulary.has(word)) vocabulary.set(word, 1);
}

const withoutDoubles = (word: string) => word.replace('ck', 'k').replace(/(.)\1/g, '$1');
const consonantsOf = (word: string) => word[0] + word.slice(1).replace(/[aeiou]/g, '');

const allWords = [...vocabulary.keys()]
  .toSorted((a, b) => (vocabulary.get(b) ?? 0) - (vocabulary.get(a) ?? 0))
  .map(word => ({ word, consonants: consonantsOf(withoutDoubles(word)) }));

const wordsWithoutBrands = allWords.filter(
  ({ word }) => WORDS_OF_FOODS.has(word) || !WORDS_OF_NAMES.has(word),
);

/** Returns whether a word only loses letters to become the short one. */
function isShortFor(short: string, word: string) {
  let place = 0;
  for (const letter of word) if (letter === short[place]) place++;
  return place === short.length;
}

const SHORTEST = 3;
const SURE_BEGINNING = 4;

/**
 * Returns the words that may have been shortened to this one, the most likely first: those with the
 * same consonants or the same beginning.
 */
function fullWords(short: string) {
  if (short.length < SHORTEST) return [];
  // "KRO" is no "Karo".
  const vocabularyWords = short.length < SURE_BEGINNING ? wordsWithoutBrands : allWords;
  const forms = [short, withoutDoubles(short)].map(consonantsOf);
  const withConsonants = (form: string) =>
    vocabularyWords.filter(({ consonants }) => consonants === form);
  const beginnings = vocabularyWords.filter(({ word }) => word.startsWith(short));
  const longer = vocabularyWords.filter(({ consonants }) =>
    forms.some(form => form.length > 2 && consonants.startsWith(form)),
  );
  const words = [
    ...withConsonants(forms[0]),
    ...(short.length >= SURE_BEGINNING ? beginnings : []),
    ...withConsonants(forms[1]),
    ...beginnings,
    ...longer,
    // "ALMD"
    ...vocabularyWords.filter(
      ({ word }) =>
        short.length >= SURE_BEGINNING &&
        word[0] === short[0] &&
        word.at(-1) === short.at(-1) &&
        isShortFor(short, word),
    ),
  ].map(({ word }) => word);
  // "GRNLA" contains the last letter of granola, so it isn't a granule.
  return words.toSorted((a, b) => Number(isShortFor(short, b)) - Number(isShortFor(short, a)));
}

/**
 * Pairs of words that follow each other in the name of a food. They tell that "CHPS" behind pork
 * means chops and not chips.
 */
const neighbours = new Set(
  NAMES.map(({ words }) => nameOf(words)).flatMap(words =>
    words.slice(1).map((word, place) => `${words[place]} ${word}`),
  ),
);

/** Recognises texts from receipts, because these are printed in capitals. */
export const isPrinted = (text: string) => text === text.toUpperCase();

/**
 * Returns the full words of a text on a receipt, without marks of the maker or the till such as
 * "KF".
 */
export function writtenOut(printed: string) {
  const words: string[] = [];
  for (const word of printed
    .toLowerCase()
    .replaceAll('&', ' and ')
    .match(/(?<!\w)[a-z]+(?!\w)/g) ?? []) {
    const [known] = wordsOf(word);
    const [before] = wordsOf(words.at(-1) ?? '').slice(-1);
    const possible = fullWords(known);
    const inFull = SHORT_FORMS.get(word) ?? SHORT_FORMS.get(known);
    if (inFull) words.push(inFull);
    else if (vocabulary.has(known)) words.push(word);
    else
      words.push(possible.find(full => neighbours.has(`${before} ${full}`)) ?? possible[0] ?? '');
  }
  return words.filter(Boolean).join(' ');
}
