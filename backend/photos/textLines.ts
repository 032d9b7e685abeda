import { heightOf, type Mark, type Place, widthOf } from './marks.ts';
import { median } from './median.ts';

/** Letters that stand beside each other, from left to right. A wide gap begins another line. */
export type TextLine = Place & { letters: Mark[]; letterHeight: number };

const SMALLEST_LETTER = 7;
const LARGEST_LETTER = 160;
/** "3.99" has three letters, because the point is too small for one. */
const FEWEST_LETTERS = 3;

const isLetter = (mark: Mark) =>
  heightOf(mark) >= SMALLEST_LETTER &&
  heightOf(mark) <= LARGEST_LETTER &&
  widthOf(mark) < heightOf(mark) * 6 &&
  heightOf(mark) < widthOf(mark) * 12 &&
  mark.area > widthOf(mark) * heightOf(mark) * 0.1;

const middleOf = ({ top, bottom }: Mark) => (top + bottom) / 2;

/** The marks are looked up in bands of this height. */
const BAND = 32;

/** Finds the next letter on the right: it has a similar height, and its foot is at the same level. */
function nextLetter(letter: Mark, bands: Mark[][]) {
  const height = heightOf(letter);
  const band = Math.floor(middleOf(letter) / BAND);
  const reach = Math.ceil(height / BAND);
  let best: { mark?: Mark; distance: number } = { distance: height * 1.8 };
  for (let near = Math.max(0, band - reach); near <= band + reach; near++) {
    for (const mark of bands[near] ?? []) {
      const gap = mark.left - letter.right;
      if (gap < -height * 0.3 || mark.left <= letter.left) continue;
      const other = heightOf(mark);
      const larger = Math.max(height, other);
      if (larger > Math.min(height, other) * 2.6) continue;
      const fall = Math.min(
        Math.abs(mark.bottom - letter.bottom),
        Math.abs(middleOf(mark) - middleOf(letter)),
      );
      const distance = Math.max(0, gap) + 2 * fall;
      if (fall < larger * 0.35 && distance < best.distance) best = { mark, distance };
    }
  }
  return best.mark;
}

function lineOf(letters: Mark[]): TextLine {
  return {
    letters,
    letterHeight: median(letters.map(heightOf)),
    left: letters[0].left,
    right: Math.max(...letters.map(({ right }) => right)),
    top: Math.min(...letters.map(({ top }) => top)),
    bottom: Math.max(...letters.map(({ bottom }) => bottom)),
  };
}

/** Finds the lines of text. They may be curved. */
export function textLinesIn(marks: Mark[]): TextLine[] {
  const letters = marks.filter(isLetter).toSorted((a, b) => a.left - b.left);
  const bands: Mark[][] = [];
  for (const letter of letters) {
    const band = Math.floor(middleOf(letter) / BAND);
    bands[band] ??= [];
    bands[band].push(letter);
  }
  const lines = new Map<Mark, Mark[]>();
  for (const letter of letters) {
    const line = lines.get(letter) ?? [letter];
    lines.delete(letter);
    const next = nextLetter(letter, bands);
    if (next && !lines.has(next)) {
      line.push(next);
      lines.set(next, line);
    } else {
      lines.set(letter, line);
    }
  }
  return [...lines.values()].filter(({ length }) => length >= FEWEST_LETTERS).map(lineOf);
}
