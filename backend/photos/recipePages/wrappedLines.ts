import { median } from '../letters/statistics.ts';
import { columnOf, type Line } from './printedLines.ts';

// Finds out which lines of a page continue the line above them.

/**
 * Returns the right edge of a column. One line may be longer, for example by something written
 * beside it, but sentences that go on in small letters fill their line.
 */
const edgeOf = (column: Line[]) => {
  const full = column.filter(
    ({ text }, place) => /^\p{Lu}/u.test(text) && /^\p{Ll}/u.test(column[place + 1]?.text ?? ''),
  );
  const edges = column.map(({ right }) => right).sort((a, b) => b - a);
  return Math.max(edges[column.length > 3 ? 1 : 0], median(full.map(({ right }) => right)));
};

/**
 * Returns how much white is left at the end of a line, in widths of its column, if the first word
 * of the next one stood there too. It is below 0 if the word had to go into the next line.
 */
export function roomFor(next: Line, line: Line, column: Line[]) {
  const [word] = next.words;
  const left = Math.min(...column.map(other => other.left));
  const edge = edgeOf(column);
  return (edge - line.right - (word.right - word.left) - line.typeSize) / (edge - left);
}

/** `column` is that of the line above. */
type Begins = (line: Line, above: Line, column: Line[]) => boolean;

/**
 * Returns the lines of each text. `begins` tells which lines begin a text, given the one above
 * them.
 */
export function linesOfTexts(lines: Line[], begins: Begins) {
  const texts: Line[][] = [];
  lines.forEach((line, place) => {
    const above = lines[place - 1];
    if (!above || begins(line, above, columnOf(above, lines))) texts.push([line]);
    else texts[texts.length - 1].push(line);
  });
  return texts;
}

export const joinedText = (lines: Line[]) => lines.map(({ text }) => text).join(' ');

export const joinedTexts = (lines: Line[], begins: Begins) =>
  linesOfTexts(lines, begins).map(joinedText);
