import { boundsOf, middleOf, type Place } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import { type Row, textOf } from '../letters/words.ts';

// The rows on one photo of a long paper, and where they are on the photo before it.

export type PrintedRow = Row & Place & { text: string; letterHeight: number };

export function printed(row: Row): PrintedRow {
  const place = boundsOf(row.words);
  return { ...row, ...place, text: textOf(row), letterHeight: place.bottom - place.top };
}

const fromTop = (one: Place, other: Place) => middleOf(one) - middleOf(other);

/** Sorts rows from top to bottom, and those beside each other from left to right. */
export function inOrder(rows: PrintedRow[]) {
  const lines: PrintedRow[][] = [];
  for (const row of rows.toSorted(fromTop)) {
    const beside = lines.at(-1)?.[0];
    if (beside && middleOf(row) - middleOf(beside) < beside.letterHeight / 2)
      lines.at(-1)?.push(row);
    else lines.push([row]);
  }
  return lines.flatMap(line => line.sort((one, other) => one.left - other.left));
}

export const areInOneColumn = (one: Place, other: Place) =>
  one.left < other.right && other.left < one.right;

/** Returns how far each row is above the next one in its column. */
export const distancesIn = (rows: PrintedRow[]) =>
  rows.flatMap((row, place) => {
    const below = rows.slice(place + 1).find(other => areInOneColumn(row, other));
    return below ? middleOf(below) - middleOf(row) : [];
  });

/** Returns how far the rows of a text are below each other. Parts of the page are farther apart. */
export function pitchOf(rows: PrintedRow[]) {
  const distances = distancesIn(rows).sort((one, other) => one - other);
  return (
    distances[Math.floor(distances.length / 4)] ||
    1.5 * median(rows.map(({ letterHeight }) => letterHeight))
  );
}

/** Tells where the places on one photo are on the photo before it. */
export type Fit = { scale: number; right: number; down: number };

export const movedPlace = <Moved extends Place>(
  place: Moved,
  { scale, right, down }: Fit,
): Moved => ({
  ...place,
  left: scale * place.left + right,
  right: scale * place.right + right,
  top: scale * place.top + down,
  bottom: scale * place.bottom + down,
});

export const movedRow = (row: PrintedRow, fit: Fit): PrintedRow => ({
  ...movedPlace(row, fit),
  words: row.words.map(word => movedPlace(word, fit)),
  letterHeight: fit.scale * row.letterHeight,
});
