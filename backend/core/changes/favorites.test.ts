import assert from 'node:assert/strict';
import { test } from 'node:test';
import { nora } from '../testing/testingNora.ts';
import { changeFavorite } from './favorites.ts';
import { timeOfChange } from './timeOfChange.ts';

test('of two devices, the one that decided last counts, whichever arrives first', () => {
  const decide = (isFavorite: boolean, madeSecondsAgo: number, deviceUuid: string) =>
    changeFavorite('favoriteProducts', nora.id, 1, {
      isFavorite,
      changeTime: timeOfChange({ madeSecondsAgo, deviceUuid }),
    });
  assert.ok(decide(true, 60, 'phone'));
  assert.ok(decide(true, 60, 'phone'));
  assert.equal(decide(false, 10, 'tablet'), null);
  assert.equal(decide(true, 3600, 'phone'), null);
  assert.ok(decide(true, 0, 'phone'));
});
