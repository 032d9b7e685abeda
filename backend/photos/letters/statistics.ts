export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

export const mean = (values: number[]) =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

/** A value, and the terms that shall make it. */
export type Sample = { terms: number[]; value: number };

/**
 * Returns the factors with which the terms make the values as nearly as possible. `damping` keeps
 * factors small for which there is little evidence.
 */
export function leastSquares(samples: Sample[], damping: number) {
  const size = samples[0]?.terms.length ?? 0;
  const rows = Array.from({ length: size }, (_, i) => {
    const row = new Array<number>(size + 1).fill(0);
    row[i] = damping;
    for (const { terms, value } of samples) {
      terms.forEach((term, j) => {
        row[j] += terms[i] * term;
      });
      row[size] += terms[i] * value;
    }
    return row;
  });
  rows.forEach((pivot, i) => {
    for (const row of rows) {
      const factor = row === pivot ? 0 : row[i] / pivot[i];
      if (factor) for (let j = i; j <= size; j++) row[j] -= factor * pivot[j];
    }
  });
  return rows.map((row, i) => row[size] / row[i]);
}
