import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow, all, changeRow, db, run } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import type { User } from '../core/graphql/context.ts';
import { idOf } from '../core/testing/testing.ts';
import { planOfHousehold } from '../plans/plans.ts';
import { updateList } from '../plans/updateList.ts';
import { keepDecisionsOfEarlierLists } from './decisionsOfEarlierLists.ts';

const nora = userByEmail('nora@larderix.example') as User;
const { householdId } = nora;

const list = () =>
  all<{ title: string; quantity: number; completed: number }>(
    'SELECT * FROM shoppingListItems WHERE householdId = ? AND onTheList ORDER BY title',
    householdId,
  ).map(({ title, quantity, completed }) => `${quantity} ${title}${completed ? ' (ticked)' : ''}`);

test('the list of an earlier version has the same after the update, and follows its plan', () => {
  for (const table of ['shoppingListItems', 'listRecipes', 'plans', 'purchases']) {
    run(`DELETE FROM ${table} WHERE householdId = ?`, householdId);
  }
  db.exec(`
    CREATE TABLE listWishes (
      listItemId INTEGER NOT NULL, planItemId INTEGER, quantity REAL);
    CREATE TABLE leftOutLines (planItemId INTEGER NOT NULL, recipeIngredientId INTEGER NOT NULL);
  `);
  const planId = planOfHousehold(nora, 'FOLLOWING').id;
  changeRow('plans', planId, { syncToSl: true, planningToStartAt: daysAgo(2).slice(0, 10) });
  const recipeId = addRow('recipes', { title: 'Pancakes', publishedById: nora.id, servings: 2 });
  const [dish, milk] = [{ recipeId }, { productId: idOf('products', 'productName', 'Whole Milk') }];
  const eaten = { recipeId, scheduledDays: '[0]' };
  const planned = [dish, milk, eaten].map(item =>
    addRow('planItems', { ...item, planId, quantity: 1, updatedAt: '2026-12-31' }),
  );
  const itemOf = (title: string, quantity: number, item: object) =>
    addRow('shoppingListItems', {
      householdId,
      title,
      quantity,
      itemType: 'RECIPE',
      createdAt: '2026-12-31',
      ...item,
    });
  const lineOf = (title: string, quantity: number, listed: number, item = {}) => {
    const coreIngredientId = idOf('coreIngredients', 'name', title);
    const line = { recipeId, position: 0, rawIngredientString: title, quantity, coreIngredientId };
    const recipeIngredientId = addRow('recipeIngredients', line);
    return itemOf(title, listed, { recipeId, recipeIngredientId, ...item });
  };
  const wish = (listItemId: number, planItemId: number | null, quantity: number) =>
    run`INSERT INTO listWishes VALUES (${listItemId}, ${planItemId}, ${quantity})`;

  const eggs = lineOf('eggs', 4, 3);
  wish(eggs, planned[0], 4);
  wish(eggs, null, 3);
  wish(
    lineOf('flour', 2, 2, { tickedAt: new Date().toISOString(), tickedQuantity: 2 }),
    planned[0],
    2,
  );
  wish(lineOf('sugar', 6, 6), planned[2], 6);
  // It was struck off.
  lineOf('butter', 1, 1, { onTheList: false });
  const bottles = itemOf('Whole Milk', 2, { ...milk, itemType: 'PRODUCT' });
  wish(bottles, planned[1], 1);
  wish(bottles, null, 2);
  itemOf('candles', 5, { itemType: 'MANUAL_STRING' });

  const before = list();
  keepDecisionsOfEarlierLists();
  updateList(nora);
  assert.deepEqual(list(), before);
  changeRow('planItems', planned[0], { scaleFactor: 2 });
  updateList(nora);
  assert.deepEqual(list(), ['2 Whole Milk', '5 candles', '7 eggs', '4 flour', '6 sugar']);
  run('DELETE FROM planItems WHERE planId = ?', planId);
  updateList(nora);
  assert.deepEqual(list(), ['2 Whole Milk', '5 candles', '2 flour (ticked)', '6 sugar']);
});
