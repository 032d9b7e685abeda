import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createUser, userById } from '../../accounts/accounts.ts';
import { currentNumber } from '../changes/changes.ts';
import { column, count, run } from '../database/database.ts';
import type { User } from '../graphql/context.ts';
import { attempt, operations, schema } from '../testing/testingEveryOperation.ts';
import type { Turn } from './turns.ts';

const NUMBER = 1100;
const { id, householdId } = createUser({ isRegistered: 1 });

const USED_UP: Turn = {
  isOver: () => false,
  next: async () => {},
  isUsedUp: true,
  giveUp() {},
  givenUp: new Promise(() => {}),
  becomesLarge() {},
  end() {},
};

/**
 * Sends a change as a device does: again with the same id when the server was interrupted
 * after the first portion.
 */
async function sendTwice(
  name: string,
  given: Record<string, unknown>,
  isPartlyDone: () => boolean,
) {
  const operation = operations.find(([, field]) => field.name === name) ?? assert.fail(name);
  const send = (turn: Turn) => attempt(userById(id) as User, operation, given, name, schema, turn);
  const { refusals } = await send(USED_UP);
  assert.match(String(refusals), /still busy/);
  assert.ok(isPartlyDone(), name);
  assert.deepEqual((await send({ ...USED_UP, isUsedUp: false })).refusals, []);
}

const inPantry = (condition: string) =>
  count(`FROM purchases WHERE householdId = ? AND ${condition}`, householdId);

test('what was interrupted is finished when it is sent again, and nothing is done twice', async () => {
  run(
    `INSERT INTO shoppingListItems (householdId, userId, title, itemType, productId, quantity, completed, createdAt)
     SELECT ?, ?, productName, 'PRODUCT', id, 2, 1, '2026' FROM products WHERE publishedById IS NULL LIMIT ?`,
    householdId,
    id,
    NUMBER,
  );
  const slItemIds = column<number>(
    'SELECT id FROM shoppingListItems WHERE householdId = ?',
    householdId,
  );
  const number = slItemIds.length;
  assert.ok(number > 1000);
  const isPart = (condition: string) => () => {
    const done = inPantry(condition);
    return done > 0 && done < number;
  };
  await sendTwice(
    'createPurchasesFromShoppingList',
    { slItemIds: slItemIds.map(String) },
    isPart('TRUE'),
  );
  assert.equal(inPantry('availableQuantity = 2'), number);
  assert.equal(inPantry('TRUE'), number);

  const seenChange = currentNumber();
  await sendTwice(
    'updateAllPurchases',
    { status: 'CONSUMED', seenChange },
    isPart("status = 'CONSUMED'"),
  );
  assert.equal(inPantry("status = 'CONSUMED'"), number);
  run("UPDATE purchases SET status = 'IN_STOCK' WHERE householdId = ?", householdId);

  const purchaseList = column<number>(
    'SELECT id FROM purchases WHERE householdId = ?',
    householdId,
  ).map(String);
  await sendTwice(
    'updatePurchase',
    { purchaseList, status: 'CONSUMED' },
    isPart("status = 'CONSUMED'"),
  );
  assert.equal(inPantry("status = 'CONSUMED' AND availableQuantity = 2"), number);
  // What was bought stays on its invoice.
  await sendTwice('deletePurchase', { purchaseList }, isPart("status <> 'PENDING'"));
  assert.equal(inPantry("status <> 'PENDING'"), 0);
});
