import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { secondsOnTheWay } from './timeOfChange.ts';

test('the time on the way is told apart from a device’s wrong clock', () => {
  mock.timers.enable({ apis: ['Date'], now: Date.parse('2026-03-31T12:00Z') });
  const measured = (secondsLate: number, way: number) =>
    secondsOnTheWay('phone', Date.now() - (secondsLate + way) * 1000);
  const year = 365 * 86_400;
  for (const secondsLate of [0, 3600, -10 * year, 30 * year]) {
    assert.deepEqual([measured(secondsLate, 0), measured(secondsLate, 5)], [0, 5]);
  }

  // A clock that is corrected by seconds looks like a slow line, but not for long.
  measured(0, 0);
  assert.equal(measured(20, 0), 20);
  mock.timers.tick(11 * 60_000);
  assert.deepEqual([measured(20, 0), measured(20, 5)], [0, 5]);
});
