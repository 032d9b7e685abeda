import { median } from './median.ts';
import { type Picture, WHITE } from './picture.ts';

// Removes what is printed on paper but isn't text: lines, the dots between a name and its price,
// and pictures.

/** Points that are darker than this are ink. */
const INK = 170;

/** Points of ink that touch each other: a letter, a dot, a rule, or a whole picture. */
type Mark = { points: number[]; left: number; right: number; top: number; bottom: number };

const widthOf = ({ left, right }: Mark) => right - left + 1;
const heightOf = ({ top, bottom }: Mark) => bottom - top + 1;

function marksOf({ points, width, height }: Picture): Mark[] {
  const seen = new Uint8Array(points.length);
  const marks: Mark[] = [];
  for (let start = 0; start < points.length; start++) {
    if (seen[start] || points[start] >= INK) continue;
    const mark: Mark = { points: [start], left: width, right: 0, top: height, bottom: 0 };
    seen[start] = 1;
    for (let next = 0; next < mark.points.length; next++) {
      const point = mark.points[next];
      const x = point % width;
      const y = (point - x) / width;
      mark.left = Math.min(mark.left, x);
      mark.right = Math.max(mark.right, x);
      mark.top = Math.min(mark.top, y);
      mark.bottom = Math.max(mark.bottom, y);
      for (let row = Math.max(0, y - 1); row <= Math.min(height - 1, y + 1); row++) {
        for (let column = Math.max(0, x - 1); column <= Math.min(width - 1, x + 1); column++) {
          const neighbour = row * width + column;
          if (seen[neighbour] || points[neighbour] >= INK) continue;
          seen[neighbour] = 1;
          mark.points.push(neighbour);
        }
      }
    }
    marks.push(mark);
  }
  return marks;
}

const FEWEST_DOTS = 8;

/**
 * Returns the dots of dotted lines. Three dots at the same height are an ellipsis, and more are a
 * line.
 */
function dottedLines(dots: Mark[], letterHeight: number) {
  const lines: Mark[][] = [];
  for (const dot of dots.toSorted((a, b) => a.left - b.left)) {
    const line = lines.findLast(known => {
      const last = known[known.length - 1];
      const isBeside = dot.left - last.right < letterHeight;
      return isBeside && Math.abs(dot.bottom - last.bottom) < letterHeight * 0.2;
    });
    if (line) line.push(dot);
    else lines.push([dot]);
  }
  return lines.filter(({ length }) => length >= FEWEST_DOTS).flat();
}

function erase(picture: Picture, { left, right, top, bottom }: Mark) {
  for (let y = Math.max(0, top - 1); y <= Math.min(picture.height - 1, bottom + 1); y++) {
    const row = y * picture.width;
    picture.points.fill(WHITE, row + Math.max(0, left - 1), row + right + 2);
  }
}

/** Makes everything white that isn't text. */
export function eraseAllButText(picture: Picture) {
  const marks = marksOf(picture);
  const letterHeight = median(marks.map(heightOf).filter(height => height > 6));
  const isThin = (mark: Mark) => heightOf(mark) < letterHeight * 0.4;
  const rules = marks.filter(mark => isThin(mark) && widthOf(mark) > letterHeight * 4);
  const dots = marks.filter(mark => isThin(mark) && widthOf(mark) < letterHeight * 0.6);
  const pictures = marks.filter(
    mark =>
      heightOf(mark) > letterHeight * 5 &&
      widthOf(mark) > letterHeight * 5 &&
      mark.points.length > widthOf(mark) * heightOf(mark) * 0.1,
  );
  for (const mark of [...rules, ...dottedLines(dots, letterHeight), ...pictures]) {
    erase(picture, mark);
  }
}
