import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { fairQueue } from './fairQueue.ts';

test('networks take turns, and in each of them its users, whoever asks for more', async () => {
  const inTurn = fairQueue(2);
  const done: string[] = [];
  let running = 0;
  const task = (sender: string) => {
    const [network, userId] = sender;
    return inTurn({ network, userId: Number(userId) }, async () => {
      running += 1;
      assert(running <= 2);
      await wait(1);
      running -= 1;
      done.push(sender);
      if (done.length === 1) throw new Error('A failed task gives its place to the next one');
    });
  };
  // "a" are two housemates. At "b", one person has many accounts.
  const asked = 'a1 a1 a1 a1 b1 b2 b3 b4 b5 b6 a2 c1'.split(' ');
  await Promise.allSettled(asked.map(task));
  assert.equal(done.join(' '), 'a1 a1 a1 b1 c1 a2 b2 a1 b3 b4 b5 b6');
});
