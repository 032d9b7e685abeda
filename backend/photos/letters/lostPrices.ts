import { type ReadLine, readLine, textOfLetters } from './letters.ts';
import { isPriced } from './lostNames.ts';
import type { Picture } from './picture.ts';
import { placeInRow } from './rows.ts';
import { median } from './statistics.ts';
import type { Level } from './words.ts';

// The price behind a name may not be found as text, because it is short. The prices above and below
// tell where it stands.

const NEIGHBOURS = 4;
/** The widest price, with what stands beside it, in heights of a line. */
const WIDEST = 5;
const SURE = 0.8;
/** "2.98", "FW 2.47", "$.98 F" */
const ONLY_PRICE = /^[A-Z]{0,2}[$£€]?\d{0,3}[.,]\d\d[A-Z]{0,2}$/;

const hasName = (row: ReadLine[]) => /\p{L}{3}/u.test(textOfLetters(row[0].letters));

/** Reads the price at the end of a row, if there is one. */
async function withPrice(picture: Picture, row: ReadLine[], end: number, level: Level) {
  const last = row[row.length - 1];
  const start = Math.max(last.right, end - WIDEST * last.height);
  const price = await readLine(picture, placeInRow(last, start, end + last.height / 4, level));
  const isPrice = price.confidence > SURE && ONLY_PRICE.test(textOfLetters(price.letters));
  return isPrice ? [...row, price] : row;
}

/** Completes the rows of a receipt whose prices weren't found. */
export async function withLostPrices(picture: Picture, rows: ReadLine[][], level: Level) {
  const complete: ReadLine[][] = [];
  for (const [place, row] of rows.entries()) {
    const above = rows.slice(0, place).filter(isPriced).slice(-NEIGHBOURS);
    const below = rows
      .slice(place + 1)
      .filter(isPriced)
      .slice(0, NEIGHBOURS);
    const near = [...above, ...below];
    const end = median(near.map(other => other[other.length - 1].right));
    const last = row[row.length - 1];
    const isLost =
      near.length >= NEIGHBOURS &&
      hasName(row) &&
      !isPriced(row) &&
      end - last.right > 2 * last.height;
    complete.push(isLost ? await withPrice(picture, row, end, level) : row);
  }
  return complete;
}
