import { textSimilarity } from '../letters/textSimilarity.ts';

// Finds the rows of a paper that two photos show.

/** A text that is read twice is at least so similar. */
const SAME = 0.8;
/** The texts of different products and steps are often so similar, too. */
const USUAL = 0.75;
/** How much a row counts that only one of the photos shows, although both should. */
const MISSING = 0.1;
/** A single row may be repeated. */
export const LEAST_LIKENESS = 0.12;

type Text = { text: string };

const digitsIn = (text: string) => text.replace(/\D/g, '');

/** Rows such as "SAVINGS 0.29" and "SAVINGS 1.19" only differ in their numbers. */
function similarityOf(text: string, other: string) {
  const similarity = textSimilarity(text, other);
  const ofNumbers = textSimilarity(digitsIn(text), digitsIn(other));
  return digitsIn(text + other) ? Math.min(similarity, (similarity + ofNumbers) / 2) : similarity;
}

type Pair<Row> = { row: Row; same: Row };

/**
 * Finds the rows that both photos show where the first one ends and the next one begins. The
 * returned function takes the row of the first photo with which the next one begins.
 */
export function repeatedRows<Row extends Text>(above: Row[], below: Row[]) {
  // Long receipts repeat many rows, and comparing them takes most of the time.
  const known = new Map<string, number>();
  const likenessOf = ({ text }: Text, { text: other }: Text) => {
    const texts = `${text}\n${other}`;
    const likeness = known.get(texts) ?? similarityOf(text, other);
    known.set(texts, likeness);
    return likeness;
  };
  const likenesses = above.map(row => below.map(other => likenessOf(row, other)));
  // At the edges of the photos, rows may be cut.
  const missing = (place: number, edge: number) => (place === edge ? 0 : -MISSING);
  /** How well the rows from these places on agree, until the first photo ends. */
  const sums = [...above, undefined].map(() => new Array<number>(below.length + 1).fill(0));
  const waysOn = (i: number, j: number) => [
    {
      sum: (likenesses[i][j] ?? Number.NEGATIVE_INFINITY) - USUAL + (sums[i + 1][j + 1] ?? 0),
      step: [1, 1],
    },
    { sum: missing(i, above.length - 1) + sums[i + 1][j], step: [1, 0] },
    { sum: missing(j, 0) + (sums[i][j + 1] ?? Number.NEGATIVE_INFINITY), step: [0, 1] },
  ];
  const bestWayOn = (i: number, j: number) =>
    waysOn(i, j).reduce((best, way) => (way.sum > best.sum ? way : best));
  for (let i = above.length - 1; i >= 0; i--) {
    for (let j = below.length; j >= 0; j--) sums[i][j] = bestWayOn(i, j).sum;
  }
  return (start: number) => {
    const pairs: Pair<Row>[] = [];
    for (let i = start, j = 0; i < above.length; ) {
      const [down, downNext] = bestWayOn(i, j).step;
      if (down && downNext && likenesses[i][j] >= SAME)
        pairs.push({ row: above[i], same: below[j] });
      i += down;
      j += downNext;
    }
    return { pairs, likeness: sums[start][0] };
  };
}
