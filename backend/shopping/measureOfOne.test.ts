import assert from 'node:assert/strict';
import { test } from 'node:test';
import { gramsOfSoldPiece } from './measureOfOne.ts';

test('shops sell onions, eggs and celery in pieces, but neither berries nor juice', () => {
  const foods = [
    'onions',
    'eggs',
    'celery',
    'blueberries',
    'lemon juice',
    'chicken breast',
    'flour',
  ];
  const expected = [150, 50, 450, null, null, null, null];
  assert.deepEqual(
    foods.map(food => gramsOfSoldPiece(food)),
    expected,
  );
});
