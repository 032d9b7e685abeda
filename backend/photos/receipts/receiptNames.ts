import type { Entry } from './receiptEntries.ts';
import { isFee } from './receiptTerms.ts';

// Finds the product's name among the codes, flags and numbers in the row of a receipt.

/** Recognises the shop's codes for products, in which some digits are read as letters. */
const isCode = (word: string) =>
  word.replace(/\D/g, '').length > 6 ||
  (/^[\dOPDels©£]{5,}[A-Z]{0,2}\W?$/.test(word) && /\d{4}/.test(word));

/** The codes of loose fruit and vegetables are the same in all shops. */
const PRODUCE_CODE = /^[34]\d{3}\s+(?=[a-z])|\s[34]\d{3}$/i;

/**
 * Letters in a column of their own tell the tax, the department, or that something was weighed. The tax
 * can also be a percentage.
 */
const FLAGS = /^(WT\W+|[A-Z]{1,2}\s{2,})|(\s{2,}([A-Z*\]]{1,4}|[A-Z][a-z]|\d{1,2}([.,]\d+)?%))+$/g;

/**
 * Returns the name in a line, which stands between the product's code and its price, or before
 * both. A code may fall into several numbers.
 */
function withoutCode(text: string) {
  const words = text.trim().split(' ');
  const code = words.findIndex(isCode);
  if (code < 0) return text.trim();
  const before = words.slice(0, code).join(' ');
  const isBefore = /[a-z]{2}/i.test(before);
  const name = isBefore ? before : words.slice(code + 1).join(' ');
  return name.trim().replace(/^\d{2,3} (?=\D)/, '');
}

/** Usual prices and prices for one have columns of their own, or stand in brackets. */
const OTHER_PRICES = /(\s+\(?(\d\d?\/)?[$£€]?\d+\.\d\d( ?ea\.?| ?\/ ?\w+)?\)?)+$/;

export const nameIn = (text: string) =>
  withoutCode(
    text
      .replace(/^\(\d+\)\s?/, '')
      .replace(FLAGS, '')
      .replace(OTHER_PRICES, ''),
  )
    .replace(/(?<!\d)0(?=[A-Z])/g, 'O')
    .replace(/\bD(?=(RG|RANGES?|NIONS?|LIVES?|ATS|ATMEAL|REGANO)\b)/g, 'O')
    .replace(/(\d)[0O][Z27]$/, '$1OZ')
    .replace(/(\d)[0o][z2]$/, '$1oz')
    .replace(/(\d0|[27]5)6$/, '$1G')
    .replace(PRODUCE_CODE, '')
    .replace(/\s+/g, ' ')
    .replace(/[^\w)%&]+$/, '')
    .trim();

/** The words of a quantity aren't a name, even if its numbers can't be read: "b Ea. @ 1/". */
const QUANTITY_WORDS =
  /(?<![a-z])(lbs?|kg|ea|each|stk|pcs?|qty|net|tare|weight|eur|gbp|chf|x+|at|for|now)(?![a-z])/gi;

/** A row that begins with a price only explains another one. */
export const hasName = (text: string) =>
  /^[^$£€]*[a-z]{2}/i.test(nameIn(text).replace(QUANTITY_WORDS, ''));

const LEADING_NUMBER = /^(\d+)\s+(?=\D)/;
const leadingNumber = ({ text }: Entry) => Number(text.match(LEADING_NUMBER)?.[1] ?? Number.NaN);

/** Returns where the rows begin that are numbered 1, 2, 3 and so on. */
function startOfNumbering(entries: Entry[]) {
  const numbered = entries.filter(entry => !entry.quantity && leadingNumber(entry) > 0);
  const start = numbered.findIndex((_, place) =>
    [1, 2, 3, 4].every((number, next) => {
      const entry = numbered[place + next];
      return entry && leadingNumber(entry) === number;
    }),
  );
  return start < 0 ? -1 : entries.indexOf(numbered[start]);
}

/** British tills print "2 MILK  2.90", but no number in front of a single product. */
const COUNT_OF_SEVERAL = /^([2-9])\s+(?=[a-z])/i;

/** Returns whether several names begin with a number that divides their price. */
function areSeveralCounted(products: Entry[]) {
  const numbered = products.filter(({ text }) => COUNT_OF_SEVERAL.test(text));
  const isDivided = ({ text, amount = 0 }: Entry) =>
    Math.round(amount * 100) % Number.parseInt(text, 10) === 0;
  return numbered.length > 1 && numbered.every(isDivided);
}

const CODE_IN_FRONT = /^\d{4,}\s/;
const COUNTS = [/^(\d{1,2})\s+(?=\S)/, /\s{2,}(\d{1,2})$/];

/**
 * Sets apart the numbers beside all names: how many were bought, the shop's codes, or the places of
 * the lines.
 */
export function withoutNumbers(entries: Entry[]): Entry[] {
  const products = entries.filter(
    entry => (entry.amount ?? 0) > 0 && hasName(entry.text) && !isFee(entry),
  );
  const share = (isMeant: (entry: Entry) => boolean) =>
    products.filter(isMeant).length / products.length;
  const numbering = startOfNumbering(entries);
  const counts =
    numbering < 0
      ? (COUNTS.find(form => share(({ text }) => form.test(text)) > 0.8) ??
        (areSeveralCounted(products) ? COUNT_OF_SEVERAL : undefined))
      : undefined;
  const haveCodes = share(({ text }) => CODE_IN_FRONT.test(text)) > 0.5;
  if (numbering < 0 && !counts && !haveCodes) return entries;
  const numbers = counts ?? LEADING_NUMBER;
  return entries.map((entry, place) => {
    const [, number] = entry.text.match(numbers) ?? [];
    if (place < numbering || !number) return entry;
    const count = counts ? Number(number) : undefined;
    return { ...entry, count, text: entry.text.replace(numbers, '') };
  });
}
