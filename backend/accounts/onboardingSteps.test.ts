import assert from 'node:assert/strict';
import { test } from 'node:test';
import { latestChangeIn } from '../core/changes/changes.ts';
import { run } from '../core/database/database.ts';
import { ask, moveIn, newGuest, signIn } from '../core/testing/testing.ts';
import { userByEmail } from './accounts.ts';

const [sam, nora] = await Promise.all([signIn('Sam'), signIn('Nora')]);

type Step = { step: string; completed: boolean };

async function isCompleted(name: string, token = sam) {
  const { data } = await ask<{ me: { onboardingstepSet: { edges: { node: Step }[] } } }>(
    token,
    '{ me { onboardingstepSet { edges { node { step completed } } } } }',
  );
  return data.me.onboardingstepSet.edges.some(({ node }) => node.step === name && node.completed);
}

test('steps that the application only waits for are completed by what the user does', async () => {
  const { data } = await ask<{ householdPurchases: { edges: { node: { id: string } }[] } }>(
    sam,
    '{ householdPurchases(first: 1) { edges { node { id } } } }',
  );
  const [{ node }] = data.householdPurchases.edges;
  const deeds = {
    CALCULATE_RECIPES:
      'onboardingStepMutation(onboardingStep: "SELECT_PRODUCTS", completed: true) { onboardingStep { step } }',
    SET_DIET_PREFERENCES:
      'questionAnswerMutation(questionText: "Any?", questionKey: "ALLERGENS", added: ["Milk"]) { success }',
    UPDATE_EXPIRATION_DATE: `updatePurchaseExpirationDate(purchaseId: ${node.id}, expirationDate: "March 5th, 2031") { purchase { id } }`,
  };
  for (const [step, deed] of Object.entries(deeds)) {
    assert.equal(await isCompleted(step), false);
    await ask(sam, `mutation { ${deed} }`);
    assert.equal(await isCompleted(step), true);
  }
});

test('nobody is asked to connect a store after a housemate has done it', async () => {
  run('DELETE FROM onboardingSteps');
  const complete = (step: string) =>
    ask(
      sam,
      `mutation { onboardingStepMutation(onboardingStep: "${step}", completed: true) { onboardingStep { step } } }`,
    );
  await complete('STORES_REQUESTED');
  await complete('SCAN_A_BARCODE');
  assert.equal(await isCompleted('STORES_REQUESTED', nora), true);
  assert.equal(await isCompleted('SCAN_A_BARCODE', nora), false);

  const newcomer = await newGuest();
  await moveIn(newcomer, sam);
  assert.equal(await isCompleted('STORES_REQUESTED', newcomer), true);
});

test('a user’s other devices hear of the first time only', async () => {
  run('DELETE FROM onboardingSteps');
  const householdId = userByEmail('sam@larderix.example')?.householdId ?? 0;
  const heard = [];
  for (const step of ['COOK_A_RECIPE', 'COOK_A_RECIPE', 'RATE_APP']) {
    const before = latestChangeIn(householdId, 'household');
    await ask(
      sam,
      `mutation { onboardingStepMutation(onboardingStep: "${step}", completed: true) { onboardingStep { step } } }`,
    );
    heard.push(latestChangeIn(householdId, 'household') > before);
  }
  assert.deepEqual(heard, [true, false, false]);
});
