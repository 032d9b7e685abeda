import { columnsOf, partedAtColumns } from '../letters/columns.ts';
import { middleOf } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import type { Row } from '../letters/words.ts';
import { typeSizeOf } from '../recipePages/typeSize.ts';
import { adjoining } from './adjoiningSections.ts';
import {
  areInOneColumn,
  type Fit,
  inOrder,
  movedPlace,
  movedRow,
  type PrintedRow,
  pitchOf,
  printed,
} from './printedRows.ts';
import { LEAST_LIKENESS, repeatedRows } from './repeatedRows.ts';

// Joins the photos of a long paper. Each may repeat rows of the one before it, and may be taken from
// another distance.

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
        [
          ...overlapsOf(rows, next).slice(0, MOST_OVERLAPS),
          { fit: adjoining(rows, next), likeness: 0 },
        ].map(join => ({
          rows,
          join,
          likeness: likeness + join.likeness,
        })),
      )
      .sort((one, other) => other.likeness - one.likeness)
      .slice(0, MOST_WAYS)
      .map(({ rows, join, likeness }) => ({ rows: joinedAt(join, rows, next), likeness }));
  }
  return ways.map(({ rows }) => inColumns(rows));
}
