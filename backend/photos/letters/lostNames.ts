import { type ReadLine, readLine, textOfLetters } from './letters.ts';
import type { Picture } from './picture.ts';
import { placeInRow } from './rows.ts';
import { median } from './statistics.ts';
import type { Level } from './words.ts';

// On a receipt, the name in front of a price may not be found as text, or its beginning: "LIMES"
// becomes "IMES". The names above and below tell where it begins.

const PRICE = /\d[.,]\d\d\W{0,2}[A-Z]{0,2}$/;
const NEIGHBOURS = 4;
/** A name has lost its beginning if it stands so many heights of a line right of the others. */
const LOST = 0.5;
/** What is read with less confidence is the edge of the paper, or the table. */
const SURE = 0.85;
/** The edge of the paper looks like one of these. */
const STROKES = /^[lI1|!i/\\\-.,:;'()[\]]+$/;

const textOf = (line: ReadLine) => textOfLetters(line.letters);
export const isPriced = (row: ReadLine[]) => PRICE.test(textOf(row[row.length - 1]));

/** Reads the beginning of a row again, from where its neighbours begin. */
async function withWholeName(picture: Picture, row: ReadLine[], start: number, level: Level) {
  const [first, ...others] = row;
  const isName = /\p{L}{2}/u.test(textOf(first));
  const end = isName ? first.right : first.left;
  const line = await readLine(picture, placeInRow(first, start - first.height / 4, end, level));
  const text = textOf(line);
  if (line.confidence < SURE || !/[\p{L}\d]/u.test(text) || STROKES.test(text)) return row;
  if (!isName) return [line, ...row];
  const isLonger = text.length > textOf(first).length && text.endsWith(textOf(first).slice(-3));
  return isLonger ? [line, ...others] : row;
}

/** Completes the rows of a receipt whose names weren't found, or not from their beginning. */
export async function withLostNames(picture: Picture, rows: ReadLine[][], level: Level) {
  const priced = rows.filter(isPriced);
  const complete: ReadLine[][] = [];
  for (const row of rows) {
    const place = priced.indexOf(row);
    const near = priced.slice(Math.max(0, place - NEIGHBOURS), place + NEIGHBOURS + 1);
    const start = median(near.map(([{ left }]) => left));
    const isLost =
      place >= 0 && near.length > NEIGHBOURS && row[0].left - start > LOST * row[0].height;
    complete.push(isLost ? await withWholeName(picture, row, start, level) : row);
  }
  return complete;
}
