import assert from 'node:assert/strict';
import { test } from 'node:test';
import { columnsOf } from './columns.ts';

/** Makes lines of which each begins and ends at these places. */
const linesFrom = (rows: [left: number, right: number][][]) =>
  rows.flatMap((row, place) =>
    row.map(([left, right]) => ({
      left,
      right,
      top: 40 * place,
      bottom: 40 * place + 24,
      letterHeight: 24,
    })),
  );

const WHOLE: [number, number][] = [[100, 900]];
const PARTED: [number, number][] = [
  [100, 420],
  [560, 900],
];

test('a stain makes no columns of a paragraph, as an empty strip does', () => {
  assert.equal(columnsOf(linesFrom([WHOLE, WHOLE, PARTED, PARTED, PARTED, WHOLE])).length, 1);
  const columns = columnsOf(linesFrom([WHOLE, ...Array.from({ length: 6 }, () => PARTED), WHOLE]));
  assert.deepEqual(
    columns.map(({ length }) => length),
    [1, 6, 6, 1],
  );
});
