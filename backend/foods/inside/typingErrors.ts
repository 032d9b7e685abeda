import { memoize } from '../../core/memoize.ts';
import { FOODS, foodWithName, NAMES, WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { HARMLESS_WORDS } from './harmlessWords.ts';
import { contentsToldBy } from './tellingWords.ts';
import { wordsOf, writtenWordsOf } from './words.ts';

// Finds the words that differ from a typed one by a single slip of the finger or of the ear: one
// letter is missing, too many, wrong, or swapped with the next one.

/** How likely each slip is, compared with the others. */
const SLIPS = {
  swapped: 1,
  doubled: 1,
  lost: 0.5,
  sound: 0.5,
  key: 0.5,
  added: 0.3,
  other: 0.1,
};

type Slip = keyof typeof SLIPS;

type Meant = { word: string; likelihood: number };

const KEYS = ['qwertyuiop', 'asdfghjkl', 'zxcvbnm'];

const areNeighbours = (letter: string, other: string) =>
  KEYS.some(row => row.includes(letter + other) || row.includes(other + letter));

/** Letters that are easily mistaken for each other when a word is only known by ear. */
const SOUNDS = ['aeiouy', 'ckq', 'csz', 'gj', 'fvw', 'mn', 'bp', 'dt'];

const soundAlike = (letter: string, other: string) =>
  SOUNDS.some(letters => letters.includes(letter) && letters.includes(other));

const without = (word: string, place: number) => word.slice(0, place) + word.slice(place + 1);

/** Returns how a typed word differs from the one that is meant, if it is by a single slip. */
function slipBetween(typed: string, meant: string): Slip | undefined {
  let start = 0;
  while (start < typed.length && typed[start] === meant[start]) start++;
  if (typed.length !== meant.length) {
    const [longer, shorter] = typed.length > meant.length ? [typed, meant] : [meant, typed];
    if (without(longer, start) !== shorter) return undefined;
    if (longer[start] === longer[start - 1]) return 'doubled';
    return longer === typed ? 'added' : 'lost';
  }
  if (typed.slice(start + 1) === meant.slice(start + 1)) {
    // "Egss"
    if ([start - 1, start + 1].some(place => typed[place] === typed[start])) return 'doubled';
    if (soundAlike(typed[start], meant[start])) return 'sound';
    return areNeighbours(typed[start], meant[start]) ? 'key' : 'other';
  }
  const isSwapped =
    typed[start] === meant[start + 1] &&
    typed[start + 1] === meant[start] &&
    typed.slice(start + 2) === meant.slice(start + 2);
  return isSwapped ? 'swapped' : undefined;
}

const SHORTEST = 3;

/** Words that are one letter apart have a form in common from which one letter is missing. */
const formsOf = (word: string) => [word, ...Array.from(word, (_, place) => without(word, place))];

/**
 * The words of foods as they are written, in the singular and the plural, and those that
 * are said of any food.
 */
const writtenWords = () => [
  ...FOODS.flatMap(({ name, otherNames }) => [name, ...otherNames]).flatMap(writtenWordsOf),
  ...WORDS_OF_FOODS,
  ...HARMLESS_WORDS,
];

/** Made for the first misspelt word, so that the start doesn't wait for it. */
const wordsByForm = memoize(() => {
  const words = new Map<string, string[]>();
  for (const word of new Set(writtenWords())) {
    if (word.length < SHORTEST) continue;
    for (const form of new Set(formsOf(word))) {
      const known = words.get(form);
      if (known) known.push(word);
      else words.set(form, [word]);
    }
  }
  return words;
});

/**
 * Returns all words that may have been meant, the most likely first: "milk" is written more
 * often than "millet".
 */
const wordsMeant = memoize((typed: string): readonly Meant[] => {
  const near = new Set(formsOf(typed).flatMap(form => wordsByForm().get(form) ?? []));
  const likelihoods = new Map<string, number>();
  for (const written of near) {
    const slip = slipBetween(typed, written);
    const [word] = wordsOf(written);
    const likelihood = slip ? SLIPS[slip] * (WORDS_OF_NAMES.get(word) ?? 1) : 0;
    likelihoods.set(word, Math.max(likelihood, likelihoods.get(word) ?? 0));
  }
  return Array.from(likelihoods, ([word, likelihood]) => ({ word, likelihood }))
    .filter(({ likelihood }) => likelihood > 0)
    .toSorted((a, b) => b.likelihood - a.likelihood);
});

const contentsOfWord = (word: string) => [
  ...(foodWithName([word])?.contains ?? []),
  ...contentsToldBy([word]),
];

/** Whoever misses by so many times is no longer thought of. */
const FAR_LESS_LIKELY = 20;

/**
 * Returns the most likely word, unless another one means something that it doesn't contain: "offee"
 * may be toffee, which holds milk.
 */
function safest([best, ...others]: readonly Meant[]) {
  if (!best) return undefined;
  const told = contentsOfWord(best.word);
  const mayHideOther = others.some(
    ({ word, likelihood }) =>
      likelihood * FAR_LESS_LIKELY > best.likelihood &&
      contentsOfWord(word).some(content => !told.includes(content)),
  );
  return mayHideOther ? undefined : best.word;
}

/**
 * Words of four letters and more need to be so likely. Short ones are one letter away from
 * many others, so that only frequent ones are meant: "mlik". Nothing else looks like a
 * long one: "cornflout".
 */
const LEAST_LIKELIHOODS = [20, 4, 1, 1, 0.2];

function isLikely(typed: string, { likelihood }: Meant) {
  const place = Math.min(typed.length - 4, LEAST_LIKELIHOODS.length - 1);
  return place >= 0 && likelihood >= LEAST_LIKELIHOODS[place];
}

/** Returns the word that was meant by an unknown one, if that is clear. */
export function wordMeant(typed: string) {
  const meant = wordsMeant(typed);
  const [best, next] = meant;
  const isClear = best && best.likelihood > 2 * (next?.likelihood ?? 0);
  return isClear && isLikely(typed, best) ? safest(meant) : undefined;
}

/** Returns whether a slip may explain a word, even if it isn't clear which word was meant. */
export const isNearWord = (typed: string) => wordsMeant(typed).length > 0;

/** Every two words that follow each other in the name of a food. */
const wordPairs = memoize(
  () =>
    new Set(
      NAMES.flatMap(({ words }) => words.slice(1).map((word, place) => `${words[place]} ${word}`)),
    ),
);

const pairsWith = (words: readonly string[], before?: string, next?: string) => [
  ...(before ? [[before, words[0]]] : []),
  ...(next ? [[words[words.length - 1], next]] : []),
];

/** Returns whether words follow one of those next to them in the name of a food. */
export const areNamedTogether = (words: readonly string[], before?: string, next?: string) =>
  pairsWith(words, before, next).some(pair => wordPairs().has(pair.join(' ')));

/**
 * Returns the word that was meant if it belongs to one of those next to it: "lemon rund", "corb
 * oil". A whole name counts more than a part of one: "tomato past" is no tomato pasta sauce.
 */
export function wordMeantBeside(typed: string, before?: string, next?: string) {
  const inNames = wordsMeant(typed).filter(({ word }) => areNamedTogether([word], before, next));
  const names = inNames.filter(({ word }) =>
    pairsWith([word], before, next).some(pair => foodWithName(pair)),
  );
  return safest(names.length > 0 ? names : inNames);
}
