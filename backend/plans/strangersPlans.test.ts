import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createUser, deleteUser } from '../accounts/accounts.ts';
import { addRow, column, count, run, writtenRows } from '../core/database/database.ts';
import { withoutLimits } from '../core/database/rowLimits.ts';
import type { User } from '../core/graphql/context.ts';
import '../core/testing/testing.ts';
import { deleteProduct, editProductDetails } from '../products/productChanges.ts';
import { deleteRecipe } from '../recipes/recipeChanges.ts';
import { replaceLines } from '../recipes/recipeText.ts';
import { copyItems } from './copyItems.ts';
import { itemsOfPlan } from './itemsOfPlan.ts';
import { changeItem } from './planItems.ts';
import type { Plan } from './tables.ts';
import { updateList } from './updateList.ts';

const MEALS = 150;

function planWith(userId: number, contents: { recipeId?: number; productId?: number }) {
  const plan = { userId, currentState: 'TEMPLATE' } as const;
  const planId = addRow('plans', plan);
  withoutLimits(
    () =>
      run`
      WITH RECURSIVE meals (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM meals WHERE n < ${MEALS})
      INSERT INTO planItems (planId, recipeId, productId, updatedAt)
      SELECT ${planId}, ${contents.recipeId}, ${contents.productId}, '' FROM meals`,
  );
  return { ...plan, id: planId, householdId: null } as Plan;
}

test('whoever deletes a recipe leaves its name to all who have planned it, however many', () => {
  const [writer, stranger] = [createUser({}), createUser({})];
  const recipeId = addRow('recipes', { title: 'Stew', publishedById: writer.id, published: 1 });
  const [own, theirs] = [writer, stranger].map(({ id }) => planWith(id, { recipeId }));
  const before = writtenRows();
  deleteRecipe(writer, recipeId);
  assert.ok(writtenRows() - before < MEALS + 10, 'only their own plans are changed');
  assert.deepEqual(itemsOfPlan(writer, own.id), []);

  const names = (plan: Plan) => [
    ...new Set(itemsOfPlan(stranger, plan.id).map(({ note }) => note)),
  ];
  assert.deepEqual(names(theirs), ['Stew']);
  changeItem(itemsOfPlan(stranger, theirs.id)[0], { note: 'Stew, twice' });
  assert.deepEqual(names(theirs), ['Stew, twice', 'Stew']);
  const copy = {
    ...theirs,
    id: addRow('plans', { userId: stranger.id, currentState: 'TEMPLATE' }),
  };
  copyItems(stranger, theirs, copy);
  assert.deepEqual(names(copy), ['Stew, twice', 'Stew']);
});

test('the name of a deleted recipe is forgotten with the last dish that it names', () => {
  const [writer, stranger] = [createUser({}), createUser({})];
  const recipeId = addRow('recipes', { title: 'Soup', publishedById: writer.id, published: 1 });
  for (const { id } of [writer, stranger]) planWith(id, { recipeId });
  const names = () => count("FROM deletedRecipes WHERE title = 'Soup'");
  deleteUser(writer);
  assert.equal(names(), 1);
  deleteUser(stranger);
  assert.equal(names(), 0);
});

test('a product that hundreds of households have can be changed by its maker, and stays theirs', () => {
  const maker = createUser({});
  const productId = addRow('products', { productName: 'Jam', publishedById: maker.id });
  const households = Array.from({ length: 100 }, () => createUser({}));
  const product = (id = productId) =>
    ({ id, publishedById: maker.id, productName: 'Jam' }) as never;
  const buy = ({ id: userId, householdId }: User) =>
    addRow('purchases', { householdId, userId, productId, recordedAt: '' });
  for (const household of [maker, ...households]) buy(household);
  const before = count('FROM products');
  const { id } = editProductDetails(maker, product(), { productName: 'Marmalade' });
  assert.equal(count('FROM products') - before, 1, 'only one copy is made');
  const held = (user: User) =>
    column(
      'SELECT productName FROM purchases JOIN products ON products.id = productId WHERE householdId = ?',
      user.householdId,
    );
  assert.deepEqual([maker, ...households.slice(-2)].flatMap(held), ['Marmalade', 'Jam', 'Jam']);
  deleteProduct(maker, product(id));
  assert.deepEqual([maker, ...households.slice(-2)].flatMap(held), ['Jam', 'Jam']);
});

test('the list forgets the lines that a stranger has replaced in a planned recipe', () => {
  const [writer, stranger] = [createUser({}), createUser({})];
  const { id: userId, householdId } = stranger;
  const recipeId = addRow('recipes', { title: 'Pie', publishedById: writer.id, published: 1 });
  const planId = addRow('plans', { householdId, userId, currentState: 'FOLLOWING', syncToSl: 1 });
  addRow('planItems', { planId, recipeId, scheduledDays: '[0]', updatedAt: '' });
  for (const line of ['2 cups of quinces', '3 cups of medlars', '1 cup of sloes']) {
    replaceLines(recipeId, line);
    updateList(stranger);
  }
  const left = column<string>`
    SELECT title FROM shoppingListItems WHERE householdId = ${householdId}`;
  assert.deepEqual(left, ['sloes']);
});
