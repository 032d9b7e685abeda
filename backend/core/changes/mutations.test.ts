import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userById } from '../../accounts/accounts.ts';
import { db } from '../database/database.ts';
import type { User } from '../graphql/context.ts';
import type { Resolvers } from '../graphql/resolvers.ts';
import { assembleSchema } from '../graphql/schema.ts';
import { refuse } from '../refusals/errors.ts';
import { ask, change, signIn } from '../testing/testing.ts';
import { argumentsOf, attempt, operations } from '../testing/testingEveryOperation.ts';
import { nora } from '../testing/testingNora.ts';
import { newsOf } from './changes.ts';

test('each mutation names the areas that it changes', () => {
  const names = operations
    .filter(([kind, field]) => kind === 'mutation' && !field.astNode?.directives?.length)
    .map(([, { name }]) => name);
  assert.deepEqual(names, []);
});

const TOO_LATE = 'Refused after everything was written';

type Resolve = (...given: unknown[]) => unknown;

/** Lets each mutation be refused at its very end, unless it waits for something. */
const refusedAtTheEnd = (resolvers: Resolvers[]) =>
  resolvers.map(({ Mutation = {}, ...types }) => ({
    ...types,
    Mutation: Object.fromEntries(
      Object.entries(Mutation as Record<string, Resolve>).map(([name, resolve]) => [
        name,
        (...given: unknown[]) => {
          const answer = resolve(...given);
          return answer instanceof Promise ? answer : refuse(TOO_LATE);
        },
      ]),
    ),
  })) as Resolvers[];

test('a refused change leaves nothing behind and is announced to nobody', async () => {
  const schema = await assembleSchema(refusedAtTheEnd);
  const user = userById(nora.id) as User;
  let refused = 0;
  for (const operation of operations) {
    const [kind, { name }] = operation;
    if (kind !== 'mutation') continue;
    const news = newsOf(user.householdId);
    const written = db.createSession();
    const { answer, refusals } = await attempt(
      user,
      operation,
      argumentsOf(operation),
      name,
      schema,
    );
    if (answer.includes(TOO_LATE) || refusals.includes(TOO_LATE)) {
      refused += 1;
      assert.equal(written.changeset().length, 0, name);
      assert.deepEqual(newsOf(user.householdId), news, name);
    }
    written.close();
  }
  assert.ok(refused > 90);
});

type Recipe = {
  title: string;
  servings: number;
  recipeingredientSet: { edges: { node: { rawIngredientString: string } }[] };
};

test('a refused edit of a recipe keeps its title, its servings and the order of its ingredients', async () => {
  const sam = await signIn('Sam');
  const { recipe } = await change<{ recipe: { id: string } }>(
    sam,
    'createRecipe(title: "Soup") { recipe { id } }',
  );
  const lines = (text: string) =>
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${recipe.id}, rawIngredientListString: "${text}")
       { success }`;
  await change(sam, lines('2 carrots\\n1 onion\\n1 l stock'));
  const read = async () =>
    (
      await ask<{ recipe: Recipe }>(
        sam,
        `{ recipe(id: ${recipe.id}) { title servings
             recipeingredientSet { edges { node { rawIngredientString } } } } }`,
      )
    ).data.recipe;
  const before = await read();
  assert.equal(before.recipeingredientSet.edges.length, 3);
  for (const refused of [
    lines(''),
    `editRecipe(recipeId: ${recipe.id}, title: "Stew", servings: 9,
       imageUrls: ["https://elsewhere.example/files/soup"]) { success }`,
  ]) {
    assert.deepEqual({ ...(await change(sam, refused)) }, { success: false });
    assert.deepEqual(await read(), before);
  }
});
