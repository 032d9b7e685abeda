import assert from 'node:assert/strict';
import { test } from 'node:test';
import { run } from '../core/database/database.ts';
import { ask } from '../core/testing/testing.ts';
import {
  type Connection,
  change,
  grace,
  nodes,
  nora,
  type Outcome,
  recipeTitled,
  sam,
  titles,
} from './testing.ts';

run('DELETE FROM recipeCollections');

test('a new collection with the name of a hidden one is that one, shown again', async () => {
  const add = () =>
    change(
      nora,
      'addRecipeCollection(name: "Try Later", position: 0) { success recipeCollection { id isActive } }',
    ) as Promise<Partial<Outcome> & { recipeCollection?: { id: string; isActive: boolean } }>;
  const id = (await add()).recipeCollection?.id;
  await change(nora, `editRecipeCollection(collectionId: ${id}, isActive: false) { success }`);
  assert.deepEqual(await add(), { success: true, recipeCollection: { id, isActive: true } });
  assert.equal((await add()).success, false, 'it is there already');
  await change(nora, `deleteRecipeCollection(collectionId: ${id}) { success }`);
});

test('collections keep their order, and the default one can’t be renamed', async () => {
  const list = async (token: string) => {
    const { data } = await ask<{
      householdRecipeCollections: Connection<{
        id: string;
        name: string;
        position: number | null;
        recipeCount: number;
      }>;
    }>(token, '{ householdRecipeCollections { edges { node { id name position recipeCount } } } }');
    return nodes(data.householdRecipeCollections);
  };
  for (const name of ['Soups', 'Sundays']) {
    await change(nora, `addRecipeCollection(name: "${name}", position: 0) { success message }`);
  }
  const [sundays, soups, imported] = await list(sam);
  assert.deepEqual([sundays.name, soups.name, imported.name], ['Sundays', 'Soups', 'Imported']);
  // Sam has been offline, and made the same one.
  const soupsAgain = (when: string) =>
    change(
      sam,
      `addRecipeCollection(name: "soups", ${when}) { success message recipeCollection { id } }`,
    ) as Promise<Outcome & { recipeCollection?: { id: string } }>;
  assert.equal((await soupsAgain('seenSecondsAgo: 60')).recipeCollection?.id, soups.id);
  assert.equal((await soupsAgain('seenSecondsAgo: 0')).success, false);
  // An earlier version of the application
  const fromPhone = await soupsAgain('madeSecondsAgo: 60, deviceUuid: "phone"');
  assert.equal(fromPhone.recipeCollection?.id, soups.id);

  const recipe = await recipeTitled('French Onion Soup');
  const into = (token: string) =>
    change(
      token,
      `addToRecipeCollection(recipeId: ${recipe}, collectionId: ${soups.id}) { success message }`,
    );
  assert.ok((await into(sam)).success);
  assert.ok((await into(sam)).success);
  assert.equal((await into(grace)).success, false);
  assert.deepEqual(await titles(`recipeCollectionId: ${soups.id}, favoritesFilter: true`), [
    'French Onion Soup',
  ]);
  assert.deepEqual(await titles(`recipeCollectionId: ${soups.id}`, grace), []);

  await change(
    sam,
    `editRecipeCollection(collectionId: ${sundays.id}, isActive: false) { success message }`,
  );
  await change(
    sam,
    `editRecipeCollection(collectionId: ${imported.id}, name: "Ours", position: 0) { success message }`,
  );
  const collections = await list(nora);
  assert.deepEqual(
    [...collections.slice(0, 2), ...collections.slice(-1)].map(
      ({ name, position, recipeCount }) => [name, position, recipeCount],
    ),
    [
      ['Imported', 0, 0],
      ['Soups', 1, 1],
      ['Sundays', null, 0],
    ],
  );
  const refusal = await change(
    nora,
    `deleteRecipeCollection(collectionId: ${imported.id}) { success message }`,
  );
  assert.equal(refusal.success, false);

  // Sam has put a recipe into it since, which Nora couldn't know without a connection.
  const removeSoups = (secondsAgo: string) =>
    change(
      nora,
      `deleteRecipeCollection(collectionId: ${soups.id}, ${secondsAgo}) { success message }`,
    );
  assert.equal((await removeSoups('madeSecondsAgo: 60')).success, false);
  assert.equal((await removeSoups('madeSecondsAgo: 0, seenSecondsAgo: 60')).success, false);
  assert.equal((await removeSoups('madeSecondsAgo: 0')).success, true);
});
