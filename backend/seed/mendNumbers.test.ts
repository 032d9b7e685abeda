import assert from 'node:assert/strict';
import { test } from 'node:test';
import { all, run } from '../core/database/database.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import { mendNumbers } from './mendNumbers.ts';

test('lists can be read again although an earlier version has stored impossible numbers', async () => {
  const nora = await signIn('Nora');
  const read = async () =>
    (
      await ask(
        nora,
        `{ userRecipes(first: 500) { edges { node { servings timeSeconds } } }
           householdPurchases { edges { node { availableQuantity } } } }`,
      )
    ).errors?.length ?? 0;
  run(
    'UPDATE recipes SET servings = 3e9, timeSeconds = 1e300 WHERE id = (SELECT min(id) FROM recipes)',
  );
  run('UPDATE purchases SET availableQuantity = 9e999 WHERE id = (SELECT min(id) FROM purchases)');
  assert.ok((await read()) > 0);
  mendNumbers();
  assert.equal(await read(), 0);
  assert.equal(all('SELECT 1 FROM recipes WHERE servings > 1000').length, 0);
});
