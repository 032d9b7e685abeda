import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, signIn } from '../core/testing/testing.ts';

const sam = await signIn('Sam');

type Step = { step: string; completed: boolean };

async function isCompleted(name: string) {
  const { data } = await ask<{ me: { onboardingstepSet: { edges: { node: Step }[] } } }>(
    sam,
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
