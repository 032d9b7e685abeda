import { memoize } from '../../core/memoize.ts';
import { listOf, sectionsOf } from './textFiles.ts';

/** The groups of `spellings.txt`, which explains them. */
const [spellings, otherInPlural, singulars] = sectionsOf('spellings.txt').map(({ lines }) => lines);

const SPELLINGS = spellings
  .map(line => line.split(' => '))
  .map(([written, word]) => [new RegExp(`^(${written})$`), word] as const);

const OTHER_IN_PLURAL = new Set(otherInPlural.flatMap(listOf));

/** "Raviolis" and "gnocchis" are Italian plurals with an English one. */
const SINGULAR = new RegExp(
  `(ss|us|(?<!cch|ell|ett|in|ol|on)is)$|^(${singulars.flatMap(listOf).join('|')})$`,
);

const PLURALS: [ending: RegExp, singular: string][] = [
  // "Petersilie" must not look like an adverb, as "finely" does.
  [/(?<!l)ie$|ies$/, 'y'],
  [/(ss|sh|ch|x|o)es$/, '$1'],
  [/(lea|loa|hal|kni|cal)ves$/, '$1f'],
  [/s$/, ''],
];

function withoutPluralEnding(word: string) {
  const plural = PLURALS.find(([ending]) => ending.test(word));
  return plural ? word.replace(...plural) : word;
}

const singular = memoize((word: string) => {
  const spelling = SPELLINGS.find(([written]) => written.test(word));
  if (spelling) return spelling[1];
  const isSingular = word.length < 3 || SINGULAR.test(word) || OTHER_IN_PLURAL.has(word);
  return isSingular ? word : withoutPluralEnding(word);
});

/**
 * Letters that aren't others with an accent: "smørrebrød", "bœuf", and "olıve" from a Turkish
 * keyboard.
 */
const LETTERS: Record<string, string> = {
  æ: 'ae',
  œ: 'oe',
  ø: 'o',
  ß: 'ss',
  ł: 'l',
  đ: 'd',
  ı: 'i',
};

/**
 * Returns whether a text has letters that English lacks. Without them, the onion in "1 alm. løg"
 * would be a log, and "alm." short for almonds.
 */
export const hasForeignLetters = (text: string) => /[æøåßł]/i.test(text);

const SHORT: Record<string, string> = {
  'w/o': 'without',
  'w/': 'with ',
  gf: 'gluten-free',
  df: 'dairy-free',
};

/** Returns the text in lower case, without accents, apostrophes, signs such as ™ and "w/". */
export const plainText = (text: string) =>
  text
    // "Ro*Tel"
    .replace(/[’'‘`´®™©]|(?<=\p{L})\*(?=\p{L})/gu, '')
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[æœøßłđı]/g, letter => LETTERS[letter])
    // "O.J."
    .replace(/\b([a-z])\.(?=[a-z]\b)/g, '$1')
    .replace(/\b(w\/o\b|w\/|[gd]f\b)/g, short => SHORT[short]);

/** Returns the words of a text as they are written, without accents and capitals. */
export const writtenWordsOf = (text: string): string[] =>
  plainText(text)
    .replaceAll('&', ' and ')
    // "Bread 'n Butter Pickles"
    .replace(/(?<=\w )n(?= \w)/g, 'and')
    .match(/[\p{L}\p{N}]+/gu) ?? [];

/**
 * Returns the words of a text, each in the singular: "Crème fraîche" becomes "creme fraiche",
 * "Tomatoes" becomes "tomato", and "&" becomes "and".
 */
export const wordsOf = (text: string) => writtenWordsOf(text).map(singular);

/**
 * The plural only names a different food if it stands alone: one of the "red peppers" is a "red
 * pepper".
 */
export function nameOf(words: readonly string[]) {
  // Single letters are left out, because they count as units in a text: "rice-a-roni".
  const long = words.filter(word => word.length > 1);
  const telling = long.length > 1 ? long : words;
  return telling.length === 1
    ? telling
    : telling.map(word => (OTHER_IN_PLURAL.has(word) ? withoutPluralEnding(word) : word));
}

/**
 * What follows one of these words tells how, for what or with what else the food is used, or names
 * another food.
 */
export const CONNECTIVES: ReadonlySet<string> = new Set(
  `and or of from with without for in into on onto to at as like plus per such by about until if
   preferably ideally including containing instead thru n but which because when once depending using before`.match(
    /\w+/g,
  ),
);
