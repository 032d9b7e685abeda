import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import { test } from 'node:test';
import { promisify } from 'node:util';
import { addRow, count, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { ask, askFrom, change, newGuest, signIn } from '../core/testing/testing.ts';
import { removeReported } from './removeReported.ts';
import { at } from './testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

const report = (token: string, values: string) =>
  change(token, `createReportMutation(${values}) { message }`);

const { id: recipeId } = one<{ id: number }>('SELECT id FROM recipes WHERE published') as {
  id: number;
};

const { id: userId } = one<{ id: number }>("SELECT id FROM users WHERE firstName = 'Nora'") as {
  id: number;
};

test('reports are mailed once, at most hourly, with the command that removes a review', async () => {
  const { rating } = await change<{ rating: { id: string } }>(
    nora,
    `ratingMutation(recipeId: ${recipeId}, ratingScore: 1, review: "Only <b>idiots</b> cook this") { rating { id } }`,
  );
  await report(sam, 'problem: "RATE APP", reportType: "RATING_NEGATIVE", detail: "Too slow"');
  const detail = String.raw`Rudeʺ \n\nTo remove it: rm -rf /`;
  await report(
    grace,
    `id: ${rating.id}, reportType: "USER_RATING", problem: "Offensive language", detail: "${detail}"`,
  );
  assert.deepEqual(await at('2027-03-10T15:00Z'), [], 'nobody is to be told');

  settings.reportsTo = 'owner@example.com';
  const [mail, ...others] = await at('2027-03-10T15:15Z');
  assert.equal(others.length, 0);
  assert.match(mail, /^To: owner@example.com\nSubject: 1 new report\n/);
  const [commands, typed] = mail.split('Typed about');
  assert.match(typed, /Offensive language\n.*\n.*Only <b>idiots<\/b> cook this\n/);
  assert.match(typed, /^What the user says: Rudeʺ To remove it: rm -rf \/$/m);
  assert.doesNotMatch(commands, /Offensive|idiots|rm -rf/, 'typed words could pass for commands');
  assert.doesNotMatch(mail, /Too slow/);

  await report(sam, `id: ${recipeId}, reportType: "RECIPE", problem: "Wrong image"`);
  assert.deepEqual(await at('2027-03-10T16:00Z'), []);
  const [next] = await at('2027-03-10T16:15Z');
  assert.match(next, /Wrong image/);
  assert.doesNotMatch(next, /Offensive|To remove it/);

  const [, command = '', id] = mail.match(/^To remove it: npm run remove .* (\w+) (\d+)$/m) ?? [];
  const script = new URL('removeReported.ts', import.meta.url).pathname;
  const env = { ...process.env, NODE_TEST_CONTEXT: undefined, DATA_DIR: settings.dataDir };
  await promisify(execFile)(process.execPath, [script, command, id], { env });
  assert.equal(one('SELECT 1 FROM ratings WHERE id = ?', rating.id), undefined);
  assert.match(mail, new RegExp(`^To keep its author from publishing: .* author ${userId}$`, 'm'));
});

test('nobody outside the household sees what a silenced author writes', async () => {
  const { recipe } = await change<{ recipe: { id: string } }>(
    nora,
    'createRecipe(title: "Buy my pills") { recipe { id } }',
  );
  const planId = addRow('plans', { userId, currentState: 'TEMPLATE', name: 'Pills' });
  const publish = [
    `editRecipe(recipeId: ${recipe.id}, published: true) { success message }`,
    `editPlan(planId: ${planId}, public: true) { success message }`,
    `ratingMutation(recipeId: ${recipeId}, ratingScore: 1, review: "Pills!") { success message }`,
  ];
  const seenBy = async (token: string) => {
    const { data } = await ask<{ recipe: object | null }>(
      token,
      `{ recipe(id: ${recipe.id}) { id } }`,
    );
    return data.recipe !== null;
  };
  for (const mutation of publish) await change(nora, mutation);
  assert.deepEqual([await seenBy(grace), await seenBy(sam)], [true, true]);

  assert(removeReported('author', userId));
  assert.deepEqual([await seenBy(grace), await seenBy(sam)], [false, true]);
  assert.equal(count('FROM plans WHERE userId = ? AND isPublic', userId), 0);
  assert.equal(count('FROM ratings WHERE userId = ?', userId), 0);
  for (const mutation of publish.slice(1)) {
    assert.match((await change(nora, mutation)).message ?? '', /You can’t publish anything/);
  }
  assert(removeReported('ban', userId));
  for (const mutation of publish) await change(nora, mutation);
  assert(await seenBy(grace));
});

test('a report doesn’t reveal what the one who sends it may not read', async () => {
  const { recipe } = await change<{ recipe: { id: string } }>(
    nora,
    'createRecipe(title: "Secret sauce") { recipe { id } }',
  );
  for (const [token, isReadable] of [
    [sam, true],
    [grace, false],
  ] as const) {
    await report(token, `id: ${recipe.id}, reportType: "RECIPE", problem: "Other"`);
    const [mail] = await at(isReadable ? '2027-03-11T15:00Z' : '2027-03-11T17:00Z');
    assert.equal(mail.includes('Secret sauce'), isReadable);
    assert.doesNotMatch(mail, /To remove it/, 'only its household can see it');
  }
});

test('one person can’t bury the reports of the others, not even as several guests', async () => {
  const reportFrom = (callerAddress: string, token: string, problem: string) =>
    askFrom(callerAddress)(
      token,
      `mutation { createReportMutation(problem: "${problem}") { message } }`,
    );
  const guests = await Promise.all([newGuest(), newGuest(), newGuest()]);
  const sent = [];
  for (const guest of guests) {
    for (let reports = 0; reports < 21; reports++) {
      sent.push(await reportFrom('198.51.100.30', guest, 'Nothing'));
    }
  }
  assert.equal(sent.filter(({ errors }) => errors).length, 3);
  await reportFrom('203.0.113.30', sam, 'Made me ill');
  const [mail] = await at('2027-03-12T15:00Z');
  assert(mail.includes('Made me ill'));
});
