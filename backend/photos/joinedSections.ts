import { columnsOf, partedAtColumns } from './letters/columns.ts';
import { boundsOf, middleOf, type Place } from './letters/places.ts';
import { median } from './letters/statistics.ts';
import { type Row, textOf } from './letters/words.ts';
import { typeSizeOf } from './recipePages/typeSize.ts';
import { LEAST_LIKENESS, repeatedRows } from './repeatedRows.ts';

// Joins the photos of a long paper. Each may repeat rows of the one before it, and may be taken from
// another distance.

type PrintedRow = Row & Place & { text: string; letterHeight: number };

function printed(row: Row): PrintedRow {
  const place = boundsOf(row.words);
  return { ...row, ...place, text: textOf(row), letterHeight: place.bottom - place.top };
}

const fromTop = (one: Place, other: Place) => middleOf(one) - middleOf(other);

/** Sorts rows from top to bottom, and those beside each other from left to right. */
function inOrder(rows: PrintedRow[]) {
  const lines: PrintedRow[][] = [];
  for (const row of rows.toSorted(fromTop)) {
    const beside = lines.at(-1)?.[0];
    if (beside && middleOf(row) - middleOf(beside) < beside.letterHeight / 2)
      lines.at(-1)?.push(row);
    else lines.push([row]);
  }
  return lines.flatMap(line => line.sort((one, other) => one.left - other.left));
}

const areInOneColumn = (one: Place, other: Place) =>
  one.left < other.right && other.left < one.right;

/** Returns how far each row is above the next one in its column. */
const distancesIn = (rows: PrintedRow[]) =>
  rows.flatMap((row, place) => {
    const below = rows.slice(place + 1).find(other => areInOneColumn(row, other));
    return below ? middleOf(below) - middleOf(row) : [];
  });

/** Returns how far the rows of a text are below each other. Parts of the page are farther apart. */
function pitchOf(rows: PrintedRow[]) {
  const distances = distancesIn(rows).sort((one, other) => one - other);
  return (
    distances[Math.floor(distances.length / 4)] ||
    1.5 * median(rows.map(({ letterHeight }) => letterHeight))
  );
}

/** Tells where the places on one photo are on the photo before it. */
type Fit = { scale: number; right: number; down: number };

const movedPlace = <Moved extends Place>(place: Moved, { scale, right, down }: Fit): Moved => ({
  ...place,
  left: scale * place.left + right,
  right: scale * place.right + right,
  top: scale * place.top + down,
  bottom: scale * place.bottom + down,
});

const movedRow = (row: PrintedRow, fit: Fit): PrintedRow => ({
  ...movedPlace(row, fit),
  words: row.words.map(word => movedPlace(word, fit)),
  letterHeight: fit.scale * row.letterHeight,
});

type Join = {
  fit: Fit;
  /** Rows above it are taken from the first photo, the others from the next. */
  seam?: number;
  likeness: number;
};

const MOST_OVERLAP = 40;

/** Returns where the next photo begins on the one before it. */
const startOf = ({ fit }: Join, [first]: PrintedRow[]) => middleOf(movedPlace(first, fit));

/** Returns the joins at which both photos show the same rows, the most likely first. */
function overlapsOf(before: PrintedRow[], next: PrintedRow[]): Join[] {
  const above = before.slice(-MOST_OVERLAP);
  const repeatedFrom = repeatedRows(above, next.slice(0, MOST_OVERLAP));
  const pitch = pitchOf(above);
  const joins = above
    .flatMap((row, start) => {
      const { pairs, likeness } = repeatedFrom(start);
      if (pairs[0]?.row !== row || likeness < LEAST_LIKENESS) return [];
      const middle = Math.floor(pairs.length / 2);
      const { row: last, same } = pairs[middle];
      // The distance to the paper differs between the top and the bottom of a photo.
      const scale = median(
        pairs
          .slice(Math.max(0, middle - 2), middle + 3)
          .map(pair => typeSizeOf(pair.row.words) / typeSizeOf(pair.same.words)),
      );
      const fit = {
        scale,
        right: last.left - scale * same.left,
        down: middleOf(last) - scale * middleOf(same),
      };
      return { fit, seam: middleOf(last) + pitch / 2, likeness };
    })
    .sort((one, other) => other.likeness - one.likeness);
  // Beginning a row later, the photos may still lie on each other in the same way.
  const isSame = (join: Join) => (other: Join) =>
    Math.abs(startOf(join, next) - startOf(other, next)) < pitch / 2;
  return joins.filter((join, place) => joins.findIndex(isSame(join)) === place);
}

/** The size of letters tells only roughly from which distance a photo was taken. */
const ROUGHLY = 0.08;
const SCALE_STEP = 0.01;
/** People hold the next photo about this much of the text's width farther left or right. */
const ASIDE = 0.15;

/** Returns how likely something is that usually differs by `usual` or less. */
const likelihoodOf = (difference: number, usual: number) => 1 / (1 + (difference / usual) ** 2);

/** Returns the scales from which the right one is chosen, with how likely each is. */
function scalesNear(ratio: number) {
  const [lowest, highest] = [Math.min(1, ratio), Math.max(1, ratio)];
  const steps = Math.ceil((highest - lowest + 4 * ROUGHLY) / SCALE_STEP);
  return Array.from({ length: steps + 1 }, (_, step) => {
    const scale = lowest - 2 * ROUGHLY + step * SCALE_STEP;
    const [asBefore, asLetters] = [1, ratio].map(expected =>
      likelihoodOf(Math.log(scale / expected), ROUGHLY),
    );
    return { scale, likelihood: asBefore + asLetters };
  });
}

/** The left or right edges of two rows, one on each photo. */
type Edges = {
  above: number;
  below: number;
  /** Rows near the seam tell most: others may belong to another list. */
  weight: number;
};

function edgesOf(above: PrintedRow[], below: PrintedRow[]): Edges[] {
  const [end, start] = [middleOf(above[above.length - 1]), middleOf(below[0])];
  const [pitch, nextPitch] = [above, below].map(pitchOf);
  return above.flatMap(row =>
    below.flatMap(other => {
      const rowsAway = 1 + (end - middleOf(row)) / pitch;
      const otherRowsAway = 1 + (middleOf(other) - start) / nextPitch;
      const weight = 1 / (rowsAway * otherRowsAway);
      return [
        { above: row.left, below: other.left, weight },
        { above: row.right, below: other.right, weight },
      ];
    }),
  );
}

/**
 * Returns the scale of the next photo and how far it is moved sideways, so that its rows begin and
 * end where those of the photo before do.
 */
function fitBetween(above: PrintedRow[], below: PrintedRow[]) {
  const sizeOf = (rows: PrintedRow[]) => median(rows.map(({ words }) => typeSizeOf(words)));
  // Farther away, rows may be printed in another size.
  const ratio = sizeOf(above.slice(-3)) / sizeOf(below.slice(0, 3));
  const edges = edgesOf(above, below);
  const near = 0.7 * above[0].letterHeight;
  const { left, right } = boundsOf(above);
  let best = { scale: 1, shift: 0, agreement: 0 };
  for (const { scale, likelihood } of scalesNear(ratio)) {
    const shifts = edges
      .map(edge => ({ shift: edge.above - scale * edge.below, weight: edge.weight }))
      .sort((one, other) => one.shift - other.shift);
    let [weight, first] = [0, 0];
    for (const [last, next] of shifts.entries()) {
      weight += next.weight;
      for (; next.shift - shifts[first].shift > near; first++) weight -= shifts[first].weight;
      const { shift } = shifts[Math.floor((first + last) / 2)];
      const aside = (shift + ((scale - 1) * (left + right)) / 2) / (right - left);
      const agreement = weight * likelihood * likelihoodOf(aside, ASIDE);
      if (agreement > best.agreement) best = { scale, shift, agreement };
    }
  }
  return best;
}

/** Returns the join of two photos of which the next one begins where the first one ends. */
function withoutOverlap(before: PrintedRow[], next: PrintedRow[]): Join {
  const [above, below] = [before.slice(-15), next.slice(0, 15)];
  const { scale, shift } = fitBetween(above, below);
  const [distance = pitchOf(above)] = [
    ...distancesIn(above).slice(-1),
    ...distancesIn(below)
      .slice(0, 1)
      .map(each => scale * each),
  ].sort((one, other) => one - other);
  const aside = { scale, right: shift, down: 0 };
  // No row is nearer to the one above it in its column.
  const downs = below
    .map(row => movedPlace(row, aside))
    .flatMap(row => {
      const last = above.findLast(other => areInOneColumn(row, other));
      return last ? middleOf(last) + distance - middleOf(row) : [];
    });
  const end = middleOf(above[above.length - 1]);
  const down = downs.length > 0 ? Math.max(...downs) : end + distance - scale * middleOf(next[0]);
  return { fit: { ...aside, down }, likeness: 0 };
}

/** Joins two photos. A row that is cut at the edge of one of them is taken from the other. */
function joinedAt({ fit, seam }: Join, before: PrintedRow[], next: PrintedRow[]) {
  if (seam === undefined) return inOrder([...before, ...next.map(row => movedRow(row, fit))]);
  const near = pitchOf(before.slice(-MOST_OVERLAP)) / 2;
  const above = before.filter(row => middleOf(row) < seam);
  // In another column, a row may stand on the seam.
  const below = next.map(row => movedRow(row, fit)).filter(row => middleOf(row) > seam - near / 2);
  const isSame = (row: PrintedRow) => (other: PrintedRow) =>
    Math.abs(middleOf(other) - middleOf(row)) < near && areInOneColumn(row, other);
  const isWhole = (row: PrintedRow, others: PrintedRow[]) =>
    others.filter(isSame(row)).every(other => other.letterHeight < row.letterHeight);
  const atSeam = (row: PrintedRow) => Math.abs(middleOf(row) - seam) < 2 * near;
  const whole = above.filter(row => !atSeam(row) || isWhole(row, below.filter(atSeam)));
  const rest = below.filter(row => !atSeam(row) || !whole.filter(atSeam).some(isSame(row)));
  return inOrder([...whole, ...rest]);
}

/** A photo that shows only one row of two columns takes it for a whole one. */
const WIDE_GAP = 3;

/** The rows of pages are in the order in which their columns are read. */
const inColumns = (rows: PrintedRow[]): Row[] =>
  rows.some(({ block }) => block !== undefined)
    ? columnsOf(partedAtColumns(rows, WIDE_GAP)).flatMap((column, block) =>
        column.map(({ words }) => ({ words, block })),
      )
    : rows.map(({ words }) => ({ words }));

const MOST_OVERLAPS = 3;
const MOST_WAYS = 4;

/**
 * Returns the rows of a paper of which each photo shows a section. There may be several ways to join
 * them, of which the most likely comes first.
 */
export function waysToJoin(sections: Row[][]): Row[][] {
  const [first = [], ...others] = sections.filter(rows => rows.length > 0);
  if (others.length === 0) return [first];
  let ways = [{ rows: inOrder(first.map(printed)), likeness: 0 }];
  for (const section of others) {
    const next = inOrder(section.map(printed));
    ways = ways
      .flatMap(({ rows, likeness }) =>
        [...overlapsOf(rows, next).slice(0, MOST_OVERLAPS), withoutOverlap(rows, next)].map(
          join => ({
            rows,
            join,
            likeness: likeness + join.likeness,
          }),
        ),
      )
      .sort((one, other) => other.likeness - one.likeness)
      .slice(0, MOST_WAYS)
      .map(({ rows, join, likeness }) => ({ rows: joinedAt(join, rows, next), likeness }));
  }
  return ways.map(({ rows }) => inColumns(rows));
}
