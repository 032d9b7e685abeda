import { letterWidthOf, type Row, type Word } from '../letters/words.ts';

// Tills print all prices in one column. What ends left of it stands in a remark:
// "Saved $1.09 off $4.59".

type Amount = { place: number; word: Word; end: number; letterWidth: number; isApart: boolean };

/** Not the size in "OATS 5.25oz". */
const HAS_AMOUNT = /\d[.,:]?\d\d(?!oz|lb|kg|ml|gr?\b)\D*$/i;
const LETTERS_APART = 1.8;
/** As many letters left of the column, an amount isn't in it. */
const LETTERS_LEFT = 2.2;
/**
 * A photo is never quite straight, so only so many prices above and below tell where the column is.
 */
const NEIGHBOURS = 4;

/** Returns where the digits of a word end, without the letters and signs behind them. */
function endOfDigits({ text, left, right }: Word) {
  const behind = text.match(/\D*$/)?.[0].length ?? 0;
  return right - ((right - left) * behind) / text.length;
}

function amountOf({ words }: Row, place: number): Amount | undefined {
  const last = words.findLastIndex(({ text }) => /\d/.test(text));
  if (last < 0 || !HAS_AMOUNT.test(words[last].text)) return;
  const letterWidth = letterWidthOf(words);
  const gap = words[last].left - (words[last - 1]?.right ?? words[last].left);
  return {
    place,
    word: words[last],
    end: endOfDigits(words[last]),
    letterWidth,
    isApart: gap > LETTERS_APART * letterWidth,
  };
}

/** Returns the places of the rows whose amounts stand left of the column of prices. */
export function rowsBesideColumn(rows: Row[]) {
  const amounts = rows.flatMap((row, place) => amountOf(row, place) ?? []);
  const inColumns = amounts.filter(({ isApart }) => isApart);
  if (inColumns.length < amounts.length / 3) return new Set<number>();
  const areBeside = amounts.filter(amount => {
    const { place, end, letterWidth } = amount;
    const above = inColumns.filter(other => other.place < place).slice(-NEIGHBOURS);
    const below = inColumns.filter(other => other.place > place).slice(0, NEIGHBOURS);
    const fartherRight = (others: Amount[]) =>
      others.filter(other => other.end - end > LETTERS_LEFT * letterWidth);
    const isLeftOf = (others: Amount[]) =>
      others.length === 0 || fartherRight(others).length > others.length / 2;
    const ends = fartherRight([...above, ...below]).map(other => other.end);
    // Ragged prices make no column.
    const isOneColumn = Math.max(...ends) - Math.min(...ends) < Math.min(...ends) - end;
    return ends.length > 2 && isOneColumn && isLeftOf(above) && isLeftOf(below);
  });
  return new Set(areBeside.map(({ place }) => place));
}

const PRICE = /\d[.,]\d\d\D{0,3}$/;
/** "349", "$349F", "3-49 F", "76 F", in which the point was too faint */
const WITHOUT_POINT = /^([$£€S]?\d{0,3})[-:;'*•_~]?(\d\d\D{0,2})$/;
/** Prices of one column end at most so many letters from each other. */
const ALIGNED = 0.8;

/** Returns a row with the point in its price, which may have parted it into two words. */
function withPoint({ words, ...row }: Row, last: number): Row {
  const [before, cents] = [words[last - 1], words[last]];
  const isParted =
    /^\d\d\D{0,2}$/.test(cents.text) &&
    /^[$£€S]?\d{1,3}[.,]?$/.test(before?.text ?? '') &&
    cents.left - before.right < LETTERS_APART * letterWidthOf(words);
  const start = isParted ? last - 1 : last;
  const printed = words
    .slice(start, last + 1)
    .map(({ text }) => text)
    .join('');
  const parts = printed.match(WITHOUT_POINT);
  if (
    !parts ||
    (start > 0 && words[start].left - words[start - 1].right < LETTERS_APART * letterWidthOf(words))
  )
    return { words, ...row };
  const price = { ...cents, left: words[start].left, text: `${parts[1]}.${parts[2]}` };
  return { ...row, words: [...words.slice(0, start), price, ...words.slice(last + 1)] };
}

/** "3.79 B" may be read as "3798". */
const WITH_TAX = /^(\d)(\d\d)[A-Z\d]$/;

/** Returns a row without the letter for the tax, if its price begins where those near it do. */
function withTaxApart(row: Row, last: number, near: Amount[]): Row {
  const { left, text } = row.words[last];
  const [, whole, cents] = text.match(WITH_TAX) ?? [];
  const aligned = near.filter(
    ({ word, letterWidth }) =>
      /^\d[.,]\d\d/.test(word.text) && Math.abs(word.left - left) < ALIGNED * letterWidth,
  );
  const isApart = left - row.words[last - 1].right > LETTERS_APART * letterWidthOf(row.words);
  if (!whole || !isApart || aligned.length < 2 || aligned.length < near.length / 2) return row;
  return {
    ...row,
    words: row.words.with(last, { ...row.words[last], text: `${whole}.${cents}` }),
  };
}

/** Finds prices whose point wasn't read by the column in which they stand. */
export function withPointsInColumn(rows: Row[]): Row[] {
  const priced = rows.flatMap((row, place) => {
    const amount = amountOf(row, place);
    return amount?.isApart && row.words.some(({ text }) => PRICE.test(text)) ? amount : [];
  });
  return rows.map((row, place) => {
    const last = row.words.findLastIndex(({ text }) => /\d/.test(text));
    if (last < 1 || PRICE.test(row.words[last].text)) return row;
    const near = [
      ...priced.filter(other => other.place < place).slice(-3),
      ...priced.filter(other => other.place > place).slice(0, 3),
    ];
    const end = endOfDigits(row.words[last]);
    const aligned = near.filter(other => Math.abs(other.end - end) < ALIGNED * other.letterWidth);
    const isInColumn = aligned.length > 1 && aligned.length >= near.length / 2;
    return isInColumn ? withPoint(row, last) : withTaxApart(row, last, near);
  });
}
