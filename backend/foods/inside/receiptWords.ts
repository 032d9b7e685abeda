import { memoize } from '../../core/memoize.ts';
import { brandIn } from './brands.ts';
import { FOODS, NAMES, WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { HARMLESS_WORDS } from './harmlessWords.ts';
import { THINGS } from './noFood.ts';
import { fullFormsOf } from './shortForms.ts';
import { wordsMeantBy } from './spelling.ts';
import { nameOf, wordsOf } from './words.ts';

// Receipts have room for some twenty letters, so that ground turkey becomes "GRND TRKY". Most words
// lose their vowels or their end. Those in `receipts.txt` are shortened in other ways.

const withoutDoubles = (word: string) => word.replace('ck', 'k').replace(/(.)\1/g, '$1');
const consonantsOf = (word: string) => word[0] + word.slice(1).replace(/[aeiou]/g, '');

function readVocabulary() {
  /** Brands of two words, which receipts write as one: "CHZIT", "COFFMATE". */
  const joinedBrands = FOODS.flatMap(({ brands }) => brands)
    .map(wordsOf)
    .filter(words => words.length === 2)
    .map(words => words.join(''));

  /** Every word in the catalog's names, with the number of names that contain it. */
  const known = new Map(WORDS_OF_NAMES);
  for (const word of [...[...HARMLESS_WORDS, ...THINGS].flatMap(wordsOf), ...joinedBrands]) {
    if (!known.has(word)) known.set(word, 1);
  }
  const all = [...known]
    .toSorted(([, a], [, b]) => b - a)
    .map(([word]) => ({ word, consonants: consonantsOf(withoutDoubles(word)) }));
  const byInitial = Map.groupBy(all, ({ word }) => word[0]);
  const ofBrands = new Set([...WORDS_OF_NAMES.keys(), ...joinedBrands]).difference(WORDS_OF_FOODS);
  const ofThings = new Set(THINGS.flatMap(wordsOf)).difference(WORDS_OF_NAMES);
  return {
    known,
    /** The words that begin with the same letter, the most frequent first. */
    beginningLike: (word: string) => byInitial.get(word[0]) ?? [],
    joinedNames: NAMES.filter(({ words }) => words.length > 1).map(({ words }) => ({
      joined: nameOf(words).join(''),
      name: words.join(' '),
    })),
    ofBrands,
    ofThings,
    /**
     * Pairs of words that follow each other in the name of a food. They tell that "CHPS" behind
     * pork means chops and not chips. Many receipts turn names around: "BEANS GRN".
     */
    neighbours: new Set(
      [...NAMES.map(({ words }) => nameOf(words)), ...THINGS.map(wordsOf)].flatMap(words =>
        words.map((word, place) => `${words.at(place - 1)} ${word}`),
      ),
    ),
  };
}

/** Made for the first receipt, so that the start doesn't wait for it. */
export const vocabulary = memoize(readVocabulary);

/** Returns whether a word only loses letters to become the short one. */
function isShortFor(short: string, word: string) {
  let place = 0;
  for (const letter of word) if (letter === short[place]) place++;
  return place === short.length;
}

/**
 * Returns whether a word has its vowels. Then it is either a beginning or a name that isn't known:
 * "KANSAS" isn't short for anything.
 */
const isPronounceable = (word: string) =>
  (/[aeiouy].*[aeiouy]/.test(word) && !/[^aeiouy]{4}|[^aeiouyh]{2}[^aeiouyhs]$/.test(word)) ||
  SYLLABLE.test(word);

/** The consonants with which English syllables begin and end: "SNUG", "BASK". */
const BEGINNING = '[^aeiouy]|[bcfgp][lr]|[dt]r|s[cklmnptw]|[cst]h';
const END = '[bdfgklmnprtvz]|ck|ll|ss|ng|n[dkt]|s[kpt]|l[dkmpt]|r[dkmnpt]|mp|ft';
const SYLLABLE = new RegExp(`^(${BEGINNING})?[aeiou](${END})$`);

const SURE_BEGINNING = 4;

/**
 * Returns the words that may have been shortened to this one, the most likely first: those with the
 * same consonants or the same beginning.
 */
const fullWords = memoize((short: string): readonly string[] => {
  const { beginningLike, ofBrands, ofThings } = vocabulary();
  const words = beginningLike(short);
  const forms = [short, withoutDoubles(short)].map(consonantsOf);
  const withConsonants = (form: string) => words.filter(({ consonants }) => consonants === form);
  // Two letters have too many beginnings: "PURE LF" is Pure Leaf.
  if (short.length < 3) return withConsonants(forms[0]).map(({ word }) => word);
  // "KRO" is no "Karo", "STO" no "Stonyfield", and "BURN" no "Burnett".
  const others =
    short.length <= SURE_BEGINNING ? words.filter(({ word }) => !ofBrands.has(word)) : words;
  const beginnings = others.filter(({ word }) => word.startsWith(short));
  const longer = others.filter(
    ({ word, consonants }) =>
      !ofThings.has(word) && forms.some(form => form.length > 2 && consonants.startsWith(form)),
  );
  const mayBeMeant = (word: string) =>
    isShortFor(short, word) &&
    (!isPronounceable(short) ||
      word.startsWith(short) ||
      forms.includes(consonantsOf(withoutDoubles(word))));
  return [
    ...withConsonants(forms[0]),
    ...(short.length >= SURE_BEGINNING ? beginnings : []),
    ...withConsonants(forms[1]),
    ...beginnings,
    ...longer,
    // "ALMD"
    ...words.filter(
      ({ word }) =>
        short.length >= SURE_BEGINNING &&
        !ofBrands.has(word) &&
        word.at(-1) === short.at(-1) &&
        isShortFor(short, word),
    ),
  ]
    .map(({ word }) => word)
    .filter(mayBeMeant);
});

/** Rare words are in fewer names. They aren't shortened to three letters. */
const COMMON = 3;
const LONG = 8;

/** Returns the name of a food that was written without spaces and cut off: "BRUSSELSPROU". */
const nameBeginningWith = memoize((written: string) => {
  // "TRADERJOES" isn't cut off, and "PISTACHI" is a single word.
  if (!brandIn(written).rest.trim()) return written;
  const { beginningLike, joinedNames } = vocabulary();
  if (beginningLike(written).some(({ word }) => word.startsWith(written))) return undefined;
  return joinedNames.find(({ joined }) => joined.startsWith(written))?.name;
});

/** Returns what a word was before the till cut it off: "STRAWBERRI", "BRUSSELSPROU". */
function beforeCutOff(known: string) {
  const singular = known.replace(/ie?$/, 'y');
  if (vocabulary().known.has(singular)) return singular;
  return known.length >= LONG ? nameBeginningWith(known) : undefined;
}

const SHORTEST_PART = 3;
/** Receipts have no room for more, and the ways to divide a text double with every few letters. */
const MOST_JOINED_LETTERS = 24;

/** Returns the full words of several that were written without spaces: "ICECRM", "ORGCHIX". */
function joinedWords(written: string): string | undefined {
  if (written.length > MOST_JOINED_LETTERS) return undefined;
  for (let end = written.length; end >= SHORTEST_PART; end--) {
    const start = written.slice(0, end);
    const word = vocabulary().known.has(start) ? start : fullFormsOf(start)[0];
    if (!word) continue;
    const others = end < written.length ? joinedWords(written.slice(end)) : '';
    if (others !== undefined) return `${word} ${others}`.trim();
  }
  return undefined;
}

/** Short words that aren't known are rather names of makers than mistakes. */
const wellSpelled = (printed: string) =>
  printed.length >= LONG ? wordsMeantBy(printed).join(' ') : printed;

type Meanings = {
  /** What the word stands for beside words that it doesn't belong to. */
  likely?: string;
  /** Everything that it can stand for, the most likely first. */
  possible: readonly string[];
};

/** Returns what a word on a receipt can stand for. */
export function meaningsOf(printed: string): Meanings {
  const [known] = wordsOf(printed);
  // "BRIE" is no plural of "bry".
  const ofPrinted = fullFormsOf(printed);
  const forms = ofPrinted.length > 0 || WORDS_OF_FOODS.has(known) ? ofPrinted : fullFormsOf(known);
  // A "POT" is a potato, but not in front of "PIE", and "LF" is low in fat, but not behind "PURE".
  if (forms.length > 0) {
    const others = known.length < 3 ? fullWords(known) : [];
    return { likely: forms[0], possible: [...forms, printed, ...others] };
  }
  if (vocabulary().known.has(known)) {
    // "UNSALTED BUT" is butter, and "PEN RIGATE" is pasta.
    const mayBeCutOff = known.length < 4 && !WORDS_OF_FOODS.has(known);
    return { likely: printed, possible: [printed, ...(mayBeCutOff ? fullWords(known) : [])] };
  }
  const whole = beforeCutOff(known);
  if (whole) return { likely: whole, possible: [whole] };
  const possible = fullWords(known);
  // An unknown word is kept, because "PRUNE LEKVAR" are no prunes.
  const unknown = isPronounceable(known) ? wellSpelled(printed) : undefined;
  // "BROCOLLI" is misspelled, and no broccoli with salami of Olli.
  const isMisspelled = unknown !== undefined && unknown !== printed;
  const joined = possible.length === 0 && !isMisspelled ? joinedWords(known) : undefined;
  if (joined) return { likely: joined, possible: [joined] };
  if (known.length >= SURE_BEGINNING) return { likely: possible[0] ?? unknown, possible };
  // "KRO" alone is no "Karo" either, "AMC" no amchur, and a letter or two mean nothing.
  const isLikely = (word: string) =>
    known.length > 2 &&
    !vocabulary().ofBrands.has(word) &&
    (vocabulary().known.get(word) ?? 0) >= COMMON;
  return { likely: possible.find(isLikely), possible };
}
