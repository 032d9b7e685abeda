import type { Strip } from './letters.ts';

/** Returns the brightness of the paper, and how much ink is at each point, from 0 to 1. */
export function inkIn({ values, length }: Strip) {
  const sorted = values.slice(0, values.length / 3).sort();
  const [darkest, paper, brightest] = [0.02, 0.6, 0.98].map(
    share => sorted[Math.floor(share * sorted.length)],
  );
  // The paper may be darker than the ink.
  const contrast = Math.max(paper - darkest, brightest - paper);
  return {
    paper,
    inkAt: (x: number, y: number) => Math.abs(values[y * length + x] - paper) / contrast,
  };
}
export type Ink = ReturnType<typeof inkIn>;
