import { boundsOf, middleOf } from './letters/places.ts';
import { median } from './letters/statistics.ts';
import {
  areInOneColumn,
  distancesIn,
  type Fit,
  movedPlace,
  type PrintedRow,
  pitchOf,
} from './printedRows.ts';
import { typeSizeOf } from './recipePages/typeSize.ts';

// Where two photos of a paper show no row twice, the edges of its columns tell how they fit together.

/** The size of letters tells only roughly from which distance a photo was taken. */
const ROUGHLY = 0.08;
const SCALE_STEP = 0.01;
const FARTHEST = 2;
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
  const sizes = sizeOf(above.slice(-3)) / sizeOf(below.slice(0, 3));
  const ratio = Math.min(FARTHEST, Math.max(1 / FARTHEST, sizes));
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

/** Tells where the next photo is if it begins where the one before it ends. */
export function adjoining(before: PrintedRow[], next: PrintedRow[]): Fit {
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
  return { ...aside, down };
}
