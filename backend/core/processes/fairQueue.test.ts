import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { fairQueue } from './fairQueue.ts';

test('users take turns, whoever asks for more', async () => {
  const inTurn = fairQueue<number>(2);
  const done: number[] = [];
  let running = 0;
  const task = (userId: number) =>
    inTurn(userId, async () => {
      running += 1;
      assert(running <= 2);
      await wait(1);
      running -= 1;
      done.push(userId);
      if (done.length === 1) throw new Error('A failed task gives its place to the next one');
    });
  await Promise.allSettled([1, 1, 1, 1, 1, 1, 2, 2, 3].map(task));
  assert.deepEqual(done, [1, 1, 1, 2, 3, 1, 2, 1, 1]);
});
