import { LONGEST_NAME, NAMES_TO_JOIN } from './catalog.ts';
import { withPlainClaims } from './claims.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { wordsMeantIn } from './spelling.ts';
import { partsWordedAsIn, plainerWording } from './wording.ts';
import {
  CONNECTIVES,
  hasForeignLetters,
  nameOf,
  plainText,
  wordsOf,
  writtenWordsOf,
} from './words.ts';

export type Phrase = {
  words: string[];
  /** What separates this phrase from the next one: a connective, or "," for any punctuation. */
  next: string;
};

/** Splits a text into what stands outside its brackets and what stands inside. */
function splitAtBrackets(text: string) {
  let depth = 0;
  let outside = '';
  let inside = '';
  for (const part of text.split(/([()[\]])/)) {
    if (part === '(' || part === '[') depth++;
    else if (part === ')' || part === ']') depth = Math.max(0, depth - 1);
    else if (depth === 0) outside += `${part} `;
    else inside += `${part}, `;
  }
  return { outside, inside };
}

/** "Soft cheese. Brie works best." But "tbsp. Salt" */
const withSeparateSentences = (text: string) =>
  text.replace(/(?<=\p{Ll}{5}|\))\.\s+(?=\p{Lu})/gu, ', ');

const withoutMeaning = plainerWording('any text');

/** Joins names that contain a connective into one word, such as "cream of tartar". */
function joinNames(words: string[]) {
  const joined: string[] = [];
  for (let start = 0; start < words.length; start++) {
    const nameTo = (end: number) => nameOf(words.slice(start, end)).join('');
    let end = Math.min(words.length, start + LONGEST_NAME);
    while (end > start + 1 && !NAMES_TO_JOIN.has(nameTo(end))) end--;
    joined.push(nameTo(end));
    start = end - 1;
  }
  return joined;
}

function splitAtConnectives(words: string[]): Phrase[] {
  const phrases: Phrase[] = [{ words: [], next: ',' }];
  for (const word of joinNames(words)) {
    const last = phrases[phrases.length - 1];
    // Single letters are left out because they are units. Names are compared without spaces, so
    // "500 g oats" would otherwise contain "goats".
    if (!CONNECTIVES.has(word)) last.words.push(...(word.length > 1 ? [word] : []));
    // "Or for a richer cake"
    else if (last.words.length === 0 && phrases.length > 1) phrases[phrases.length - 2].next = word;
    else {
      last.next = word;
      phrases.push({ words: [], next: ',' });
    }
  }
  return phrases;
}

const PACKING = 'what products are packed or cooked in';
const withoutPacking = plainerWording(PACKING);
const plainTitle = plainerWording('titles of products');
const plainLine = plainerWording('lines of recipes');
export const plainWholeLine = plainerWording('whole lines of recipes');

/** "Rice noodles (for pad thai)" names no other ingredient in its brackets. */
const withOpenPurpose = (line: string) =>
  line.replace(/\(((?:(?:or )?for|to \w+ (?:the|my|our|your)) [^()]*)\)/gi, ' $1 ');

type Options = {
  /**
   * Set for titles of products, where an unknown word is more likely a brand than a misspelling.
   */
  isTitle?: boolean;
};

/** "German *Doppelbock* beer", "**2 cups** flour" */
const withoutEmphasis = (text: string) =>
  text.replace(/(\*{1,3}|_{1,3})(?=\S)([^*_]+)(?<=\S)\1/g, '$2');

/** Rewords what isn't the name of a food, or leaves it out. */
const withPlainWording = (text: string, isTitle?: boolean) =>
  withoutMeaning(isTitle ? withoutPacking(plainTitle(text.replace(/\s+/g, ' '))) : plainLine(text));

const PUNCTUATION = /[,;:|•*!?\n]|\.{2,}|…|[-–—]+ | [-–—]+|[–—]/;

function phrasesIn(text: string, { isTitle }: Options = {}) {
  const plain = withPlainWording(withPlainClaims(plainText(withoutEmphasis(text))), isTitle)
    .replace(/&|\+/g, ' and ')
    .replaceAll('/', ' or ');
  // "Almond, soy, or oat milk", "oil, for the pan"
  const joined = isTitle ? plain : plain.replace(/,\s+(?=(or|and|for|into|to) )/g, ' ');
  const isAsWritten = isTitle || hasForeignLetters(text);
  return joined
    .split(PUNCTUATION)
    .flatMap(part =>
      splitAtConnectives(isAsWritten ? wordsOf(part) : wordsMeantIn(writtenWordsOf(part))),
    )
    .filter(({ words }) => words.length > 0);
}

/** Returns the words for what a product is packed or cooked in, which aren't in its phrases. */
export const packingIn = (title: string) => wordsOf(partsWordedAsIn(PACKING, title).join(' '));

/**
 * Returns what a text gives in brackets as an example or another name: "hing (asafoetida)", "white
 * fish (such as cod)".
 */
export const explanationsIn = (text: string) =>
  [...text.matchAll(/\((such as|like|e\.?g\.?|i\.?e\.?|aka|also called|preferably)?([^()]+)\)/gi)]
    .map(([, isSaid, inside]) => ({ isExample: isSaid !== undefined, phrases: phrasesIn(inside) }))
    .filter(({ phrases }) => phrases.length > 0);

const HEADING = /^[^\p{L}\p{N}]*(\p{L}[^:,()\d]{0,39}?)(?::| [-–—]) */u;

/**
 * Leaves out the part of the dish for which a line is meant: "For the dressing: olive oil", "Glaze:
 * 1 cup sugar". In "Sugar: 1 cup", only the amount follows.
 */
export function withoutHeading(text: string) {
  const [heading, part] = text.match(HEADING) ?? [];
  if (!heading) return text;
  const [line] = text.slice(heading.length).split(/[,(]| or | \/ /);
  const telling = wordsOf(line).filter(word => !isHarmlessInFront(word));
  const isHeading =
    /^(for|to|optional) |^(accompaniment|condiment|garnish|topping|serving suggestion)s?\b/i.test(
      part,
    ) ||
    (/^(\p{N}|an? )/iu.test(line) && foodsNamedIn(telling).length > 0);
  return isHeading ? text.slice(heading.length) : text;
}

/** "Soy sauce (or tamari)", "oil (use butter if you prefer)" */
const BEGINS_WITH_CHOICE = /^\W*(or|(use|sub|substitute) [^,]*\b(if|for|to)) /i;

/** Says that the phrases in brackets only name something else that would do. */
const withChoice = (phrases: readonly Phrase[], inside: string) =>
  BEGINS_WITH_CHOICE.test(inside) && phrases.length > 0
    ? phrases.with(-1, { ...phrases[phrases.length - 1], next: 'or' })
    : phrases;

/** Returns the phrases of a text, followed by those in brackets. */
export function phrasesOf(text: string, options?: Options): Phrase[] {
  const { outside, inside } = splitAtBrackets(
    options?.isTitle
      ? text
      : withOpenPurpose(withSeparateSentences(plainWholeLine(withoutHeading(text)))),
  );
  return [...withChoice(phrasesIn(outside, options), inside), ...phrasesIn(inside, options)];
}

const nameOfProduct = plainerWording('what titles say besides the product');

/**
 * Returns the phrases that tell which product a title is about. Its brackets only do if nothing
 * else names a food: "Curly Endive (Chicory)" isn't a mixture.
 */
export function phrasesNaming(title: string): Phrase[] {
  const { outside, inside } = splitAtBrackets(nameOfProduct(title));
  const phrases = phrasesIn(outside, { isTitle: true });
  const namesFood = phrases.some(({ words }) => foodsNamedIn(words).length > 0);
  return namesFood ? phrases : [...phrases, ...phrasesIn(inside, { isTitle: true })];
}
