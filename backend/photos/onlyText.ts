import { heightOf, type Mark, marksIn, NO_MARK, type Place, widthOf } from './marks.ts';
import { median } from './median.ts';
import { type Picture, WHITE, whitePicture } from './picture.ts';
import { type TextLine, textLinesIn } from './textLines.ts';

// Removes everything that isn't text: what lies around the paper, rules, the dots between a name and
// its price, and pictures.

/** A table, as on receipts and packages, also has single letters. A page has bullets and pictures. */
export type PaperKind = 'table' | 'page';

/**
 * What may stand beside the lines of text, in heights of letters. Pages have bullets and fractions
 * there, and the edge of a receipt is near.
 */
const MARGINS = { table: 1, page: 2 };

type Point = [x: number, y: number];

/** Returns the corners of the smallest convex shape that contains all places. */
function outline(places: Point[]) {
  const sorted = places.toSorted((a, b) => a[0] - b[0] || a[1] - b[1]);
  const turnsLeft = ([ax, ay]: Point, [bx, by]: Point, [cx, cy]: Point) =>
    (bx - ax) * (cy - ay) - (by - ay) * (cx - ax) > 0;
  const side = (ordered: Point[]) => {
    const kept: Point[] = [];
    for (const place of ordered) {
      while (kept.length > 1 && !turnsLeft(kept[kept.length - 2], kept[kept.length - 1], place)) {
        kept.pop();
      }
      kept.push(place);
    }
    return kept.slice(0, -1);
  };
  return [...side(sorted), ...side(sorted.toReversed())];
}

/** Returns whether a mark lies within the shape that the lines of text fill. */
function withinText(lines: TextLine[], letterHeight: number, kind: PaperKind) {
  const [beside, above] = [MARGINS[kind] * letterHeight, letterHeight];
  const corners = outline(
    lines.flatMap(({ letters }) =>
      [letters[0], letters[letters.length - 1]].flatMap(({ left, right, top, bottom }): Point[] => [
        [left - beside, top - above],
        [right + beside, top - above],
        [left - beside, bottom + above],
        [right + beside, bottom + above],
      ]),
    ),
  );
  return ({ left, right, top, bottom }: Mark) => {
    const [x, y] = [(left + right) / 2, (top + bottom) / 2];
    return corners.every(([cornerX, cornerY], index) => {
      const [nextX, nextY] = corners[(index + 1) % corners.length];
      return (nextX - cornerX) * (y - cornerY) - (nextY - cornerY) * (x - cornerX) >= 0;
    });
  };
}

const LONG_LINE = 10;

const isNear = (one: TextLine, other: TextLine) =>
  Math.max(other.top - one.bottom, one.top - other.bottom) < 4 * one.letterHeight &&
  Math.max(other.left - one.right, one.left - other.right) < 10 * one.letterHeight;

const inkOf = ({ letters }: TextLine) => median(letters.map(({ darkest }) => WHITE - darkest));

/** Leaves out what looks like lines of text in the grain of a table: it is paler, or short. */
function printedLines(lines: TextLine[]) {
  const inks = lines.flatMap(line => line.letters.map(() => inkOf(line))).sort((a, b) => a - b);
  const usualInk = inks[Math.floor(inks.length * 0.7)];
  const dark = lines.filter(line => inkOf(line) > usualInk * 0.5);
  const isLong = ({ letters }: TextLine) => letters.length >= LONG_LINE;
  const usualHeight = median(dark.filter(isLong).map(({ letterHeight }) => letterHeight));
  const isUsual = ({ letterHeight }: TextLine) =>
    letterHeight > usualHeight * 0.6 && letterHeight < usualHeight * 5;
  return dark.filter(
    line =>
      isLong(line) ||
      (isUsual(line) &&
        dark.some(other => other !== line && isUsual(other) && isNear(line, other))),
  );
}

const FEWEST_DOTS = 8;

/**
 * Returns the dots of dotted lines. Three dots at the same height are an ellipsis, and more are a
 * line.
 */
function dottedLines(marks: Mark[], letterHeight: number) {
  const dots = marks.filter(
    mark => heightOf(mark) < letterHeight * 0.4 && widthOf(mark) < letterHeight * 0.6,
  );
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

const contains = (outer: Place, inner: Place) =>
  inner.left >= outer.left &&
  inner.right <= outer.right &&
  inner.top >= outer.top &&
  inner.bottom <= outer.bottom;

/** The grain of a picture can look like some letters. */
const MOST_LETTERS_IN_PICTURE = 15;

/** Returns the rules, the frames, and the pictures with everything in them. */
function drawings(marks: Mark[], lines: TextLine[], letterHeight: number) {
  const lengthOf = (mark: Mark) => Math.max(widthOf(mark), heightOf(mark));
  const letters = new Set(lines.flatMap(line => line.letters));
  const others = marks.filter(mark => !letters.has(mark));
  const rules = others.filter(
    mark =>
      (lengthOf(mark) > 4 * letterHeight && mark.area < lengthOf(mark) * letterHeight * 0.2) ||
      (heightOf(mark) > 3 * letterHeight && widthOf(mark) < letterHeight),
  );
  const tall = others.filter(mark => heightOf(mark) > 5 * letterHeight);
  const isFrame = (mark: Mark) =>
    [...letters].filter(letter => contains(mark, letter)).length > MOST_LETTERS_IN_PICTURE;
  const pictures = tall.filter(mark => widthOf(mark) > 5 * letterHeight && !isFrame(mark));
  const inPictures = others.filter(mark => pictures.some(picture => contains(picture, mark)));
  return [...rules, ...tall, ...inPictures];
}

/**
 * Returns whether a mark is as dark as the text, and so close to a letter that it can be a point, a
 * bullet or a fraction. A table also contains single letters.
 */
function besideLetters(lines: TextLine[], letterHeight: number, kind: PaperKind) {
  const usualInk = median(lines.map(inkOf));
  const places = new Set<string>();
  const placeOf = ({ left, right, top, bottom }: Mark) =>
    [left + right, top + bottom].map(sum => Math.floor(sum / 2 / letterHeight));
  for (const [column, row] of lines.flatMap(line => line.letters.map(placeOf))) {
    for (let across = -MARGINS[kind]; across <= MARGINS[kind]; across++) {
      for (const down of [-1, 0, 1]) places.add(`${column + across} ${row + down}`);
    }
  }
  const isSingleLetter = (mark: Mark) => kind === 'table' && heightOf(mark) > 0.6 * letterHeight;
  return (mark: Mark) =>
    WHITE - mark.darkest > 0.4 * usualInk &&
    (places.has(placeOf(mark).join(' ')) || isSingleLetter(mark));
}

/** Letters have soft edges of this width. */
const EDGE = 2;
const MOST_CONTRAST = 2.5;

/** Returns a picture that contains only these marks, each of them as dark as black ink. */
function inBlack({ points, width, height }: Picture, markAt: Int32Array, marks: (Mark | false)[]) {
  const result = whitePicture(width, height);
  for (let y = EDGE; y < height - EDGE; y++) {
    for (let x = EDGE; x < width - EDGE; x++) {
      const number = markAt[y * width + x];
      const mark = number !== NO_MARK && marks[number];
      if (!mark) continue;
      const contrast = Math.min(WHITE / (WHITE - mark.darkest), MOST_CONTRAST);
      for (let row = y - EDGE; row <= y + EDGE; row++) {
        for (let at = row * width + x - EDGE; at <= row * width + x + EDGE; at++) {
          const brightness = Math.max(0, WHITE - (WHITE - points[at]) * contrast);
          if (brightness < result.points[at]) result.points[at] = brightness;
        }
      }
    }
  }
  return result;
}

/** Returns the lines of text in an evenly lit picture, and the picture without everything else. */
export function onlyText(picture: Picture, kind: PaperKind) {
  const { marks, markAt } = marksIn(picture);
  const lines = printedLines(textLinesIn(marks));
  const letterHeight = median(lines.flatMap(({ letters }) => letters.map(heightOf)));
  const isWithin = withinText(lines, letterHeight, kind);
  const isLetter = besideLetters(lines, letterHeight, kind);
  const removed = new Set([
    ...drawings(marks, lines, letterHeight),
    ...dottedLines(marks, letterHeight),
  ]);
  const printed = marks.map(mark => !removed.has(mark) && isWithin(mark) && isLetter(mark) && mark);
  return { text: inBlack(picture, markAt, printed), lines };
}
