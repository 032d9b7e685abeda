import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createUser, userByEmail } from '../accounts/accounts.ts';
import { sessionToken } from '../accounts/tokens.ts';
import { addRow } from '../core/database/database.ts';
import { ask, change, newGuest, signIn } from '../core/testing/testing.ts';

const nameOf = async (reader: string, id: unknown) =>
  (
    await ask<{ socialProfile: { firstName: string } | null }>(
      reader,
      'query ($id: ID) { socialProfile(socialProfileUserId: $id) { firstName } }',
      { id },
    )
  ).data.socialProfile?.firstName;

test('a guest who counts up ids meets nobody who has published nothing', async () => {
  const stranger = await newGuest();
  const met = ['nora', 'sam', 'grace', 'hazel'].map(name =>
    nameOf(stranger, userByEmail(`${name}@larderix.example`)?.id),
  );
  assert.deepEqual((await Promise.all(met)).filter(Boolean), []);
});

test('housemates, authors and reviewers show who they are to their readers', async () => {
  const reader = await newGuest();
  const writer = (firstName: string) => createUser({ firstName, isRegistered: 1 });
  const [cook, planner, critic] = ['Cora', 'Pia', 'Kit'].map(writer);

  const recipe = addRow('recipes', { title: 'Tea', publishedById: cook.id });
  assert.equal(await nameOf(reader, cook.id), undefined, 'it is still a draft');
  await change(
    await sessionToken(cook),
    `editRecipe(recipeId: ${recipe}, published: true) { success message }`,
  );
  addRow('plans', { userId: planner.id, currentState: 'TEMPLATE', isPublic: true, name: 'Soups' });
  await change(
    await sessionToken(critic),
    `ratingMutation(recipeId: ${recipe}, ratingScore: 5, review: "Hot") { success message }`,
  );
  for (const { id, firstName } of [cook, planner, critic]) {
    assert.equal(await nameOf(reader, id), firstName);
  }

  const sam = userByEmail('sam@larderix.example')?.id;
  assert.equal(await nameOf(await signIn('Nora'), sam), 'Sam');
  assert.equal(await nameOf(await signIn('Sam'), null), 'Sam');
});
