import assert from 'node:assert/strict';
import { test } from 'node:test';
import { one, run } from '../core/database/database.ts';
import { ask, change, signIn } from '../core/testing/testing.ts';
import type { Recipe } from './tables.ts';

const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);

const original = one<Recipe>(
  'SELECT * FROM recipes WHERE published AND publishedById IS NULL AND publisher NOT NULL',
) as Recipe;
const { publisher } = original;

/** Returns the titles that a user reads under the publisher's name. */
async function titlesFor(token: string) {
  const { data } = await ask<{ publisherRecipes: { edges: { node: { title: string } }[] } }>(
    token,
    `{ publisherRecipes(publisher: "${publisher}", first: 100) { edges { node { title } } } }`,
  );
  return data.publisherRecipes.edges.map(({ node }) => node.title);
}

async function sourceOf(token: string, id: string) {
  const { data } = await ask<{ recipe: Pick<Recipe, 'publisher' | 'sourceUrl' | 'videoUrl'> }>(
    token,
    `{ recipe(id: ${id}) { publisher sourceUrl videoUrl } }`,
  );
  return Object.values(data.recipe);
}

const NONE = [null, null, null];

test('nobody writes under a publisher’s name, neither in a copy nor in an import', async () => {
  const { recipe: copy } = await change<{ recipe: { id: string } }>(
    grace,
    `copyRecipe(recipeId: ${original.id}) { recipe { id } }`,
  );
  const { recipe: imported } = await change<{ recipe: { id: string } }>(
    grace,
    'createRecipe(title: "Pie") { recipe { id } }',
  );
  const [page, video] = ['https://www.example.com/pie', 'https://www.example.com/video'];
  run`
    UPDATE recipes
    SET publisher = ${publisher}, sourceUrl = ${page}, videoUrl = ${video}, importType = 'URL'
    WHERE id = ${imported.id}`;
  for (const { id } of [copy, imported]) {
    const advert = 'title: "Buy at www.example.com", published: true';
    assert.ok((await change(grace, `editRecipe(recipeId: ${id}, ${advert}) { success }`)).success);
    assert.deepEqual(await sourceOf(nora, id), NONE);
  }
  const titles = await titlesFor(nora);
  assert.ok(titles.includes(original.title));
  assert.ok(!titles.includes('Buy at www.example.com'));

  assert.equal((await sourceOf(grace, copy.id))[0], null);
  assert.deepEqual(await sourceOf(grace, imported.id), [publisher, page, video], 'they know it');
  const { recipe: theirs } = await change<{ recipe: { id: string } }>(
    nora,
    `copyRecipe(recipeId: ${imported.id}) { recipe { id } }`,
  );
  assert.deepEqual(await sourceOf(nora, theirs.id), NONE, 'a copy opens no page of a stranger');
});
