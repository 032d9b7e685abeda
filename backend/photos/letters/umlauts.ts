import { inkIn } from './ink.ts';
import { type ReadLine, STRIP_HEIGHT, stripOf } from './letters.ts';
import type { Picture } from './picture.ts';
import { median } from './statistics.ts';

// The network reads "Ä", "Ö" and "Ü" without their dots, which are told by the ink above the
// letter.

const UMLAUTS: Record<string, string> = { A: 'Ä', O: 'Ö', U: 'Ü', o: 'ö', u: 'ü' };

const INK = 0.5;
/** Dots are at most this far above their letter. What is farther belongs to the line above. */
const FARTHEST = 5;
/** In this row, the body of each letter has ink. */
const WITHIN_LETTER = 26;

const range = (from: number, to: number) =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, place) => from + place);

/** Returns how often the ink begins anew. */
const countRuns = (inks: number[]) =>
  inks.filter((ink, place) => ink > INK && !(inks[place - 1] > INK)).length;

/** Returns whether there are two dots above the letter between these columns of a strip. */
function hasDots(columns: number[], inkAt: (x: number, y: number) => number) {
  const rows = range(0, STRIP_HEIGHT - 1).map(y => Math.max(...columns.map(x => inkAt(x, y))));
  /** Goes up while the condition holds for the row above. */
  const upFrom = (start: number, isNext: (y: number) => boolean) => {
    let y = start;
    while (y > 0 && isNext(y - 1)) y--;
    return y;
  };
  const top = upFrom(WITHIN_LETTER, y => rows[y] > INK);
  const gap = upFrom(top - 1, y => rows[y] < rows[y + 1]);
  const bottomOfDots = upFrom(gap, y => rows[y + 1] <= INK);
  const topOfDots = upFrom(bottomOfDots, y => rows[y] > INK);
  if (top < 1 || rows[gap] > INK || top - gap > FARTHEST || bottomOfDots - topOfDots < 2)
    return false;
  const dots = range(topOfDots, bottomOfDots);
  return countRuns(columns.map(x => Math.max(...dots.map(y => inkAt(x, y))))) === 2;
}

/** Dots may be above the place where the line was found. */
const HIGHER = 1.35;

/** Puts the dots on the umlauts of a line. */
export function withUmlauts(picture: Picture, line: ReadLine): ReadLine {
  const { letters } = line;
  const height = HIGHER * line.height;
  const strip = stripOf(picture, { ...line, height });
  const { inkAt } = inkIn(strip);
  const scale = height / STRIP_HEIGHT;
  const width = median(letters.slice(1).map(({ x }, place) => x - letters[place].x)) / scale;
  return {
    ...line,
    letters: letters.map(letter => {
      const umlaut = UMLAUTS[letter.text];
      const middle = (letter.x - line.left) / scale;
      const columns = range(
        Math.max(0, Math.round(middle - 0.4 * width)),
        Math.min(strip.length - 1, Math.round(middle + 0.4 * width)),
      );
      return umlaut && hasDots(columns, inkAt) ? { ...letter, text: umlaut } : letter;
    }),
  };
}
