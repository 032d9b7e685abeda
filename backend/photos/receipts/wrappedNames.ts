import type { Row, Word } from '../letters/words.ts';
import type { Entry } from './receiptEntries.ts';
import { isPriceAlone } from './receiptLines.ts';
import { hasName } from './receiptNames.ts';
import { isFee, isHeading, isTold } from './receiptTerms.ts';

// On narrow paper, long names go on in the next row. Their price stands in the first row or the last.

const PRICE = /\d[.,]\d\d/;

/** Returns the words of a row's name, without its price. */
function nameWords({ words }: Row): Word[] {
  const price = words.findIndex(({ text }) => PRICE.test(text));
  return price < 0 ? words : words.slice(0, price);
}

/** Remarks are no parts of names: "Voided entry", "Member deal:". */
const REMARK = /\b(member|cashier|customer|card|void\w*|return\w*|refund|items?)\b|[:*=]|#\d/i;

const isNameAlone = (entry?: Entry) =>
  entry !== undefined &&
  entry.amount === undefined &&
  !entry.quantity &&
  /\p{Ll}{2}/u.test(entry.text) &&
  hasName(entry.text) &&
  !REMARK.test(entry.text) &&
  !isHeading(entry);

const isNamed = (entry?: Entry) =>
  entry !== undefined && hasName(entry.text) && !isFee(entry) && !isTold(entry);
const isPriced = (entry?: Entry) => isNamed(entry) && (entry?.amount ?? 0) > 0;

/** A single name may as well be a heading, unless it ends with a comma: "Large White Eggs,". */
const FEWEST_WRAPPED = 2;

/** Joins the names that go over several rows. The entries keep their places. */
export function withWholeNames(entries: Entry[], rows: Row[]): Entry[] {
  const names = rows.slice(0, entries.length).map(nameWords);
  const first = entries.findIndex(({ amount = 0 }) => amount > 0);
  const edge = Math.max(...names.slice(first).map(words => words.at(-1)?.right ?? 0));
  /** Returns whether the first word of the next row had no room in this one. */
  const isFull = (place: number) => {
    const [last, next] = [names[place].at(-1), names[place + 1]?.[0]];
    return last && next && last.right + (next.right - next.left) > edge;
  };
  const isUnfinished = (place: number) => names[place].at(-1)?.text.endsWith(',');
  const continued = [...entries.keys()].filter(place => isFull(place) || isUnfinished(place));
  const endsBelow = (place: number) =>
    isPriced(entries[place + 1]) ||
    (isNameAlone(entries[place + 1]) && isPriceAlone(entries[place + 2]));
  const endsAbove = (place: number) =>
    isNameAlone(entries[place + 1]) &&
    (place + 2 === entries.length || isPriced(entries[place + 2]));
  const wrapped = [
    continued.filter(place => isNameAlone(entries[place]) && endsBelow(place)),
    continued.filter(place => isPriced(entries[place]) && endsAbove(place)),
  ].find(places => places.length >= FEWEST_WRAPPED || places.some(isUnfinished));
  const texts = entries.map(({ text }) => text);
  for (const place of wrapped ?? []) {
    const whole = `${texts[place]}${isUnfinished(place) ? ',' : ''} ${texts[place + 1]}`;
    const isPricedAbove = entries[place].amount !== undefined;
    texts[place] = isPricedAbove ? whole : '';
    texts[place + 1] = isPricedAbove ? '' : whole;
  }
  return entries.map((entry, place) => ({ ...entry, text: texts[place] }));
}
