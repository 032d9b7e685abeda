import assert from 'node:assert/strict';
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { test } from 'node:test';
import { settings } from '../core/settings.ts';

// In earlier versions, a line of a cart was for everything on the list that meant the same.
const file = join(settings.dataDir, 'larderix.sqlite');
rmSync(file, { force: true });
const earlier = new DatabaseSync(file);
earlier.exec(`
  CREATE TABLE households (id INTEGER PRIMARY KEY, name TEXT NOT NULL, inviteCode TEXT NOT NULL);
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT, householdId INTEGER NOT NULL, dateJoined TEXT NOT NULL);
  CREATE TABLE stores (id INTEGER PRIMARY KEY, name TEXT NOT NULL);
  CREATE TABLE shoppingListItems (
    id INTEGER PRIMARY KEY AUTOINCREMENT, householdId INTEGER NOT NULL, productId INTEGER,
    ingredientId INTEGER, title TEXT NOT NULL, itemType TEXT NOT NULL,
    onTheList INTEGER NOT NULL DEFAULT 1, deleted INTEGER NOT NULL DEFAULT 0, createdAt TEXT NOT NULL);
  CREATE TABLE carts (
    id INTEGER PRIMARY KEY AUTOINCREMENT, householdId INTEGER NOT NULL, storeId INTEGER NOT NULL,
    transferedToRetailer INTEGER NOT NULL, transferredItemIds TEXT NOT NULL);
  CREATE TABLE cartLines (
    id INTEGER PRIMARY KEY AUTOINCREMENT, cartId INTEGER NOT NULL, entry TEXT NOT NULL,
    productId INTEGER, quantity INTEGER, neededThen INTEGER,
    manuallyRemoved INTEGER NOT NULL DEFAULT 0, madeFor TEXT NOT NULL DEFAULT '[]',
    UNIQUE (cartId, entry));
  CREATE TABLE decidedItems (itemId INTEGER NOT NULL, lineId INTEGER NOT NULL);
  CREATE TRIGGER decisionsChange AFTER UPDATE OF madeFor ON cartLines
    BEGIN DELETE FROM decidedItems WHERE lineId = new.id; END;

  INSERT INTO households VALUES (7, 'Whitfield', 'GARDEN24');
  INSERT INTO users VALUES (1, 7, '2026-01-01');
  INSERT INTO stores VALUES (4, 'Kroger');
  INSERT INTO shoppingListItems (id, householdId, ingredientId, title, itemType, createdAt) VALUES
    (1, 7, 30, 'milk', 'INGREDIENT', ''), (2, 7, 30, 'milk', 'RECIPE', ''),
    (3, 7, NULL, 'soap', 'MANUAL_STRING', ''), (4, 7, 31, 'eggs', 'INGREDIENT', '');
  INSERT INTO carts VALUES (1, 7, 4, 1, '[1,3]');
  INSERT INTO cartLines (id, cartId, entry, quantity, manuallyRemoved, madeFor) VALUES
    (11, 1, 'food 30', 3, 0, '[1,2]'), (12, 1, 'item 3', NULL, 1, '[3]'),
    (13, 1, 'food 31', NULL, 0, '[]'), (14, 1, 'food 99', 2, 1, '[90]');
`);
earlier.close();

await import('./tables.ts');
const { all } = await import('../core/database/database.ts');

test('decisions of an earlier version are kept for each item, and lines keep their ids', () => {
  const lines = all<{ id: number; itemId: number; quantity: number; manuallyRemoved: number }>(
    'SELECT * FROM cartLines ORDER BY itemId',
  );
  assert.deepEqual(
    lines.map(({ id, itemId, quantity, manuallyRemoved }) => [
      itemId,
      id > 14 ? 'new' : id,
      quantity,
      manuallyRemoved,
    ]),
    [
      [1, 11, 3, 0],
      [2, 'new', 3, 0],
      [3, 12, null, 1],
      [4, 13, null, 0],
    ],
  );
  const sent = all<{ itemId: number; storeId: number }>('SELECT * FROM sentItems');
  assert.deepEqual(
    sent.map(({ itemId, storeId }) => [itemId, storeId]),
    [
      [1, 4],
      [3, 4],
    ],
  );
});
