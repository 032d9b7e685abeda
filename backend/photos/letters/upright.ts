import { middleOf, type Place } from './places.ts';
import { leastSquares, mean } from './statistics.ts';

/**
 * Lines farther apart than this many times their height tell nothing about the edge between them.
 */
const FARTHEST = 8;
/** No edge leans more than this. */
const STEEPEST = 0.35;
/** Lines that lean this much otherwise than the others are probably indented. */
const USUAL_ERROR = 0.02;
const REPEATS = 20;
/**
 * How much edges on both sides of a page tell about the difference between them. Lines that are
 * slightly indented shall tell nothing about it.
 */
const KNOWN_BESIDE = 0.1;

/** Returns how far the beginnings of neighbouring lines are from standing below each other. */
const edgesOf = (lines: Place[]) =>
  lines.flatMap(line =>
    lines.flatMap(below => {
      const height = line.bottom - line.top;
      const down = middleOf(below) - middleOf(line);
      const lean = (below.left - line.left) / down;
      const isEdge = down > 0.8 * height && down < FARTHEST * height && Math.abs(lean) < STEEPEST;
      return isEdge ? { x: line.left, down, lean } : [];
    }),
  );

/**
 * On a photo taken from the side, the edges of columns lean. Returns a function that moves a place
 * to where it were on the paper itself.
 */
export function uprightOf(lines: Place[]) {
  const edges = edgesOf(lines);
  const width = Math.max(...lines.map(({ right }) => right));
  /** From -1 at the left to 1 at the right */
  const sideOf = (x: number) => (2 * x) / width - 1;
  const known = edges.length > 0 ? mean(edges.map(({ x }) => sideOf(x))) : 0;
  // Seen from below, both edges of a paper lean to the middle. The farther an edge is from the known
  // ones, the less it leans like them.
  const termsAt = (x: number) => [
    (1 + known * sideOf(x)) / (1 + known ** 2),
    KNOWN_BESIDE * (sideOf(x) - known),
  ];
  let factors = [0, 0];
  const leanAt = (x: number) =>
    termsAt(x).reduce((lean, term, place) => lean + factors[place] * term, 0);
  for (let times = 0; times < REPEATS && edges.length > 0; times++) {
    const samples = edges.map(({ x, down, lean }) => {
      const weight = Math.sqrt(down) / Math.hypot(1, (lean - leanAt(x)) / USUAL_ERROR);
      return { value: weight * lean, terms: termsAt(x).map(term => weight * term) };
    });
    factors = leastSquares(samples, 1);
  }
  const [top, bottom] = [Math.min(...lines.map(middleOf)), Math.max(...lines.map(middleOf))];
  return <Moved extends Place>(place: Moved): Moved => {
    const down = middleOf(place) - (top + bottom) / 2;
    const moved = (x: number) => x - leanAt(x) * down;
    return { ...place, left: moved(place.left), right: moved(place.right) };
  };
}
