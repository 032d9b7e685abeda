import assert from 'node:assert/strict';
import { test } from 'node:test';
import { onlyPaper } from './onlyPaper.ts';
import { WHITE } from './picture.ts';

const SIZE = 600;
const isPaper = (x: number, y: number, edge = 0) =>
  x >= 200 - edge && x < 400 + edge && y >= 100 - edge && y < 500 + edge;
const isLightStripe = (y: number) => y % 100 < 30;

test('light stripes on the table are no paper', () => {
  const places = Array.from({ length: SIZE * SIZE }, (_, index): [number, number] => [
    index % SIZE,
    Math.floor(index / SIZE),
  ]);
  const photo = places.map(([x, y]) => (isPaper(x, y) ? 230 : isLightStripe(y) ? 190 : 60));
  const { points } = onlyPaper({ points: Uint8Array.from(photo), width: SIZE, height: SIZE });
  const table = places.filter(([x, y], index) => !isPaper(x, y, 10) && points[index] < WHITE);
  assert.equal(table.length, 0);
});
