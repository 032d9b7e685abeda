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

test('stains and spaces make no columns of a paragraph, as an empty strip does', () => {
  assert.equal(columnsOf(linesFrom([WHOLE, WHOLE, PARTED, PARTED, PARTED, WHOLE])).length, 1);
  const sentences = [300, 700, 500].map((end): [number, number][] => [
    [100, end],
    [end + 60, 900],
  ]);
  assert.equal(columnsOf(linesFrom([WHOLE, ...sentences])).length, 1);
  const columns = columnsOf(linesFrom([WHOLE, ...Array.from({ length: 6 }, () => PARTED), WHOLE]));
  assert.deepEqual(
    columns.map(({ length }) => length),
    [1, 6, 6, 1],
  );
});
