import assert from 'node:assert/strict';
import { test } from 'node:test';
import { columnsOf, partedAtColumns, withoutFragments } from './columns.ts';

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

test('a wide space behind a sentence makes no columns', () => {
  const apart = [230, 610, 420, 340].map((end): [number, number][] => [
    [100, end],
    [end + 45, 900],
  ]);
  assert.equal(columnsOf(linesFrom([WHOLE, ...apart])).length, 1);
});

test('lines that were read across a narrow gap are parted where all rows have it', () => {
  const lines = Array.from({ length: 8 }, (_, row) => {
    const place = { top: 40 * row, bottom: 40 * row + 24 };
    const ends = [190 - row, 320 + row, 420 - 2 * row, 510 + row, 620];
    const words = ends.map((right, word) => ({
      ...place,
      text: 'word',
      left: [100, ends[0] + 8, ends[1] + 8, 440, ends[3] + 8][word],
      right,
    }));
    return { ...place, left: 100, right: 620, letterHeight: 24, words };
  });
  assert.deepEqual(
    columnsOf(partedAtColumns(lines)).map(({ length }) => length),
    [8, 8],
  );
});

test('a syllable far from all text is the edge of another page', () => {
  const line = (text: string, left: number, top: number) => {
    const place = { left, right: left + 12 * text.length, top, bottom: top + 24 };
    return { ...place, letterHeight: 24, words: [{ ...place, text }] };
  };
  const page = [line('Dumplings', 100, 0), line('1 egg', 100, 60), line('salt', 100, 100)];
  assert.deepEqual(withoutFragments([...page, line('Be.', 900, 60)]), page);
});
