import { memoize } from '../../core/memoize.ts';
import { foodWithName, NAMES_TO_JOIN, WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { HARMLESS_WORDS, isHarmlessInFront } from './harmlessWords.ts';
import { wordSpokenAlike, wordSpokenBeside } from './homophones.ts';
import { wordHeard } from './misheardWords.ts';
import { fullFormsOf } from './shortForms.ts';
import { WORDS_THAT_TELL } from './tellingWords.ts';
import { linesOf } from './textFiles.ts';
import { areNamedTogether, isNearWord, wordMeant, wordMeantBeside } from './typingErrors.ts';
import { CONNECTIVES, wordsOf } from './words.ts';

// Recipes contain misspelt words such as "brocolli", "marscapone" and "tumeric". An unknown word is
// replaced by the one that was probably meant, if there is only one.

/** Shorter words are units: "2 c milk". */
const SHORTEST_FORM = 3;

/** Many words look like verbs, but "condesed" and "evaprated" milk isn't plain milk. */
const isKnown = (word: string) =>
  WORDS_OF_NAMES.has(word) || HARMLESS_WORDS.has(word) || WORDS_THAT_TELL.has(word);

/** So few names of foods contain a rare word. */
const RARELY_NAMED = 3;

/** Names of makers and rare foods don't explain a compound: "saltbush", "selfish". */
const isPlainWord = (word: string) =>
  (WORDS_OF_FOODS.has(word) && (WORDS_OF_NAMES.get(word) ?? 0) > RARELY_NAMED) ||
  HARMLESS_WORDS.has(word) ||
  WORDS_THAT_TELL.has(word);

const EVERYDAY: ReadonlySet<string> = new Set(linesOf('everydayWords.txt').flatMap(wordsOf));

/** Returns whether a word that no food explains is an ordinary one, and not misspelt. */
export const isEveryday = (word: string) => EVERYDAY.has(word);

/**
 * Returns the full form of a short one, rather one that belongs to the word next to it:
 * "pork chps" aren't chips.
 */
function inFull(word: string, before?: string, next?: string) {
  if (word.length < SHORTEST_FORM || WORDS_OF_FOODS.has(word) || isHarmlessInFront(word)) {
    return undefined;
  }
  const forms = fullFormsOf(word);
  return forms.find(form => areNamedTogether(wordsOf(form), before, next)) ?? forms[0];
}

const SHORTEST_JOINED = 3;
/** "Worcestershiresauce" */
const LONGEST_COMPOUND = 30;

/**
 * Returns the words of which an unknown one consists, if it is a compound:
 * "wholewheat", "soyalecithin".
 */
export const partsOfCompound = memoize((word: string): readonly string[] => {
  if (word.length > LONGEST_COMPOUND || isKnown(word) || CONNECTIVES.has(word)) return [word];
  if (foodWithName(word)) return [word];
  for (let end = word.length - SHORTEST_JOINED; end >= SHORTEST_JOINED; end--) {
    const parts = [word.slice(0, end), word.slice(end)].flatMap(wordsOf);
    if (parts.every(isPlainWord) && parts.some(part => WORDS_OF_FOODS.has(part))) return parts;
  }
  return [word];
});

/**
 * Returns what was probably meant by a written word: "brocolli" is broccoli, "yog" is yogurt. The
 * words next to it help.
 */
export function wordsMeantBy(written: string, before?: string, next?: string) {
  return wordsOf(written).flatMap(word => {
    const full = inFull(written, before, next) ?? inFull(word, before, next);
    if (full) return wordsOf(full);
    if (word.length < SHORTEST_FORM) return word;
    const isMeant = areNamedTogether([word], before, next);
    const spoken = isMeant ? undefined : wordSpokenBeside(word, before, next);
    if (spoken) return spoken;
    // "Cream of weat", although crackers are called Vita-Weat
    const isOnlyOfBrand = before === 'of' && !isMeant && !foodWithName(word) && !isPlainWord(word);
    const ofName = isOnlyOfBrand ? wordMeantBeside(written, before) : undefined;
    if (ofName) return ofName;
    if (isKnown(word)) return word;
    // "Hotdog bunz"
    const [plural] = /[^z]z$/.test(written) ? wordsOf(written.replace(/z$/, 's')) : [];
    if (plural && WORDS_OF_FOODS.has(plural)) return plural;
    // "Jucie" is no plural.
    const forms = [written, word];
    const belonging = forms.map(form => wordMeantBeside(form, before, next)).find(Boolean);
    if (belonging || isEveryday(word)) return belonging ?? word;
    const meant = forms.map(wordMeant).find(Boolean);
    if (meant) return meant;
    const parts = partsOfCompound(word);
    if (parts.length > 1) return parts;
    // "Mantca" is rather manteca than matcha.
    if (forms.some(isNearWord)) return word;
    return [word, written].map(wordHeard).find(isKnown) ?? wordSpokenAlike(word) ?? word;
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
 * Returns what was probably meant by the words of a phrase. Next to a foreign word, another
 * one is neither misspelt nor shortened: "vitello tonnato" holds no tomato, and Danish
 * "alm. løg" no almonds.
 */
export function wordsMeantIn(phrase: readonly string[]): string[] {
  // Whoever writes "for" writes English, whatever it is for: "marshmellows for s'mores".
  const purpose = phrase.indexOf('for');
  if (purpose > 0) {
    return [phrase.slice(0, purpose), phrase.slice(purpose)].flatMap(wordsMeantIn);
  }
  const meant: string[] = [];
  for (const [place, written] of phrase.entries()) {
    const [word] = wordsOf(written);
    // In "chicken stock pots", "pots" isn't short for potatoes.
    const belongs = meant.length > 0 && foodWithName([...meant.slice(-1), word]);
    const [next] = wordsOf(phrase[place + 1] ?? '');
    const words = belongs ? [word] : wordsMeantBy(written, meant.at(-1), next);
    if (words.some(isForeign)) return phrase.flatMap(wordsOf).flatMap(partsOfCompound);
    meant.push(...words);
  }
  return meant;
}
