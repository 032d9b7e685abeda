import { db } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { isListedForAll } from './tables.ts';

// Only the products that everybody finds are in the index `productWords`. The function `hasWords`
// reads the others one by one, by the same rules. So no search reads the products of strangers.

/** Selects products that come with the application by `wholeWords` or `wordBeginnings`. */
export const isListedWith = (words: string) =>
  sql`(products.id IN (SELECT rowid FROM productWords WHERE productWords MATCH ${words}))`;

/**
 * Returns a condition for products of any kind. The statement around it has to select those that the
 * household can see, because each one that isn't in the index is read.
 */
export function hasWords(words: string, column?: 'productName') {
  const indexed = isListedWith(column ? `${column} : (${words})` : words);
  const read = column ? sql`products.productName` : sql`products.productName, products.brand`;
  return sql`iif(${isListedForAll('products')}, ${indexed}, hasWords(${words}, ${read}))`;
}

/** Returns a text as the index compares it: in lower case and without accents on Latin letters. */
const plain = (text: string) =>
  /^[\0-\x7f]*$/.test(text)
    ? text.toLowerCase()
    : text
        .normalize('NFD')
        .replaceAll(/([a-z])[\u0300-\u036f]+/giu, '$1')
        .normalize('NFC')
        .toLowerCase();

const LETTER = String.raw`[\p{L}\p{N}\p{Co}]`;
const BETWEEN_WORDS = String.raw`[^\p{L}\p{N}\p{Co}]+`;
const LETTERS = new RegExp(`${LETTER}+`, 'gu');
const NOTHING = '(?!)';

/** Returns a pattern for each word of a search. */
const patternsFor = (words: string) =>
  words.split(' AND ').map(word => {
    const forms = [...word.matchAll(/"([^"]*)"(\*?)/g)].flatMap(([, form, isBeginning]) => {
      const parts = plain(form).match(LETTERS);
      return parts ? parts.join(BETWEEN_WORDS) + (isBeginning ? '' : `(?!${LETTER})`) : [];
    });
    return new RegExp(`(?<!${LETTER})(?:${forms.join('|') || NOTHING})`, 'u');
  });

const MOST_REMEMBERED = 100;
const remembered = new Map<string, RegExp[]>();

function rememberedPatterns(words: string) {
  let patterns = remembered.get(words);
  if (!patterns) {
    if (remembered.size === MOST_REMEMBERED) remembered.clear();
    patterns = patternsFor(words);
    remembered.set(words, patterns);
  }
  return patterns;
}

db.function('hasWords', { deterministic: true, varargs: true }, (words, ...columns) => {
  const texts = columns.map(column => plain(String(column ?? '')));
  return Number(
    rememberedPatterns(String(words)).every(pattern => texts.some(text => pattern.test(text))),
  );
});
