import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createUser } from '../accounts/accounts.ts';
import { addRow, column } from '../core/database/database.ts';
import type { Turn } from '../core/processes/turns.ts';
import { attempt, operations, schema } from '../core/testing/testingEveryOperation.ts';

test('households that have somebody’s product get their copies in turns of their own', async () => {
  const maker = createUser({ isRegistered: 1 });
  const productId = addRow('products', { productName: 'Sloe Gin', publishedById: maker.id });
  const others = [1, 2, 3].map(() => createUser({ isRegistered: 1 }));
  for (const { id: userId, householdId } of others) {
    addRow('purchases', { householdId, userId, productId, recordedAt: '2026' });
  }
  let turns = 0;
  let isOver = false;
  const turn: Turn = {
    // Each look at the clock finds that another turn is over.
    isOver() {
      isOver = !isOver;
      return isOver;
    },
    async next() {
      turns++;
    },
    isUsedUp: false,
    giveUp() {},
    givenUp: new Promise(() => {}),
    becomesLarge() {},
    end() {},
  };
  const deletion = operations.find(([, { name }]) => name === 'deleteProduct') ?? assert.fail();
  const { refusals } = await attempt(maker, deletion, { productId }, undefined, schema, turn);
  assert.deepEqual(refusals, []);
  assert.ok(turns >= others.length, `${turns} turns`);
  const held = column<string>(
    'SELECT productName FROM purchases JOIN products ON products.id = productId WHERE userId IN ?',
    others.map(({ id }) => id),
  );
  assert.deepEqual(held, ['Sloe Gin', 'Sloe Gin', 'Sloe Gin']);
});
