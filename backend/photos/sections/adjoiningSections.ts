import { boundsOf, middleOf } from '../letters/places.ts';
import { typeSizeOf } from '../recipePages/typeSize.ts';
import {
  areInOneColumn,
  distancesIn,
  type Fit,
  movedPlace,
  type PrintedRow,
  pitchOf,
} from './printedRows.ts';

// Where two photos of a paper show no row twice, its letters, the distances between its rows and the
// edges of its columns tell how they fit together.

/** People hold the phone at about the same distance, and this part of the text's width aside. */
const USUAL_GROWTH = 0.15;
const USUAL_SHIFT = 0.15;
const SCALES = Array.from({ length: 81 }, (_, step) => 0.6 + step / 100);

/** How much the letters of one text differ, and the distances between its rows. */
const LETTERS_DIFFER = 0.05;
const DISTANCES_DIFFER = 0.04;
/** The photos may show texts of different sizes, which tell nothing. */
const NOTHING_AGREES = 0.2;

/** Returns how likely something is that usually differs by `usual` or less. */
const likelihoodOf = (difference: number, usual: number) => 1 / (1 + (difference / usual) ** 2);

/** A length or the place of an edge on a photo. */
type Measure = {
  value: number;
  /** What is near the seam tells most: the rest may belong to another list. */
  weight: number;
};
type Pair = { above: number; below: number; weight: number };

const pairsOf = (above: Measure[], below: Measure[]): Pair[] =>
  above.flatMap(one =>
    below.map(other => ({
      above: one.value,
      below: other.value,
      weight: one.weight * other.weight,
    })),
  );

/** Returns a function that tells how well a scale makes the lengths on both photos equal. */
function lengthsAgreeing(above: Measure[], below: Measure[], differ: number) {
  const pairs = pairsOf(above, below);
  const all = pairs.reduce((sum, { weight }) => sum + weight, 0) || 1;
  return (scale: number) =>
    pairs.reduce(
      (sum, pair) =>
        sum +
        (pair.weight / all) * likelihoodOf(Math.log((scale * pair.below) / pair.above), differ),
      NOTHING_AGREES,
    );
}

/** Returns how far most edges have to be moved, and how many agree. */
function likeliestShift(
  edges: Pair[],
  scale: number,
  near: number,
  likelihood: (shift: number) => number,
) {
  const shifts = edges
    .map(({ above, below, weight }) => ({ shift: above - scale * below, weight }))
    .sort((one, other) => one.shift - other.shift);
  let best = { shift: 0, agreement: 0 };
  let [weight, first] = [0, 0];
  for (const [last, next] of shifts.entries()) {
    weight += next.weight;
    for (; next.shift - shifts[first].shift > near; first++) weight -= shifts[first].weight;
    const { shift } = shifts[Math.floor((first + last) / 2)];
    const agreement = weight * likelihood(shift);
    if (agreement > best.agreement) best = { shift, agreement };
  }
  return best;
}

/**
 * Returns the scale of the next photo and how far it is moved sideways, so that its letters are as
 * large as those on the photo before, and its rows begin and end where those do.
 */
function fitBetween(above: PrintedRow[], below: PrintedRow[]) {
  const seams = [middleOf(above[above.length - 1]), middleOf(below[0])];
  const pitches = [above, below].map(pitchOf);
  const measured = (measure: (row: PrintedRow) => number) =>
    [above, below].map((rows, photo) =>
      rows.map(row => ({
        value: measure(row),
        weight: 1 / (1 + Math.abs(middleOf(row) - seams[photo]) / pitches[photo]),
      })),
    );
  const [sizes, nextSizes] = measured(({ words }) => typeSizeOf(words));
  const lettersAgree = lengthsAgreeing(sizes, nextSizes, LETTERS_DIFFER);
  const inTurn = (value: number, place: number) => ({ value, weight: 1 / (1 + place) });
  const distancesAgree = lengthsAgreeing(
    distancesIn(above).toReversed().map(inTurn),
    distancesIn(below).map(inTurn),
    DISTANCES_DIFFER,
  );
  const edges = [measured(({ left }) => left), measured(({ right }) => right)].flatMap(
    ([edgesAbove, edgesBelow]) => pairsOf(edgesAbove, edgesBelow),
  );
  const near = 0.7 * above[0].letterHeight;
  const { left, right } = boundsOf(above);
  let best = { scale: 1, shift: 0, agreement: 0 };
  for (const scale of SCALES) {
    const middleMoved = ((scale - 1) * (left + right)) / 2;
    const { shift, agreement } = likeliestShift(edges, scale, near, moved =>
      likelihoodOf((moved + middleMoved) / (right - left), USUAL_SHIFT),
    );
    const all =
      agreement *
      likelihoodOf(Math.log(scale), USUAL_GROWTH) *
      lettersAgree(scale) *
      distancesAgree(scale);
    if (all > best.agreement) best = { scale, shift, agreement: all };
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
