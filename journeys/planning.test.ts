import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { answerTo, goBack, labelled, openRecipe, openTab, shown, tap } from './steps.ts';

const household = await Household.open();

const day = (page: Page, place: number) =>
  page
    .getByRole('checkbox')
    .filter({ visible: true, hasText: /^[A-Z][a-z]{2}/ })
    .nth(place);

const dinners = async () => {
  const { plan } = await household.ask<{
    plan: { planitemSet: { edges: { node: { planCategory: { name: string } } }[] } };
  }>('nora', '{ plan { planitemSet { edges { node { planCategory { name } } } } } }');
  return plan.planitemSet.edges.filter(({ node }) => node.planCategory.name === 'Dinner');
};

test('a recipe goes into the plan for more people and on two days, and out again', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Chana Masala');
  await tap(nora, 'Add To');
  await tap(nora, 'Meal Plan');
  await shown(nora, 'CURRENT PLAN').waitFor();
  for (const _ of ['5', '6']) await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.5X').waitFor();
  for (const place of [2, 3]) await day(nora, place).click();
  await tap(nora, 'Add Recipe To Plan');
  await shown(nora, 'The recipe was added to your plan').waitFor();

  await openTab(nora, 'PLAN');
  await tap(nora, 'Chana Masala');
  await shown(nora, 'SCALED 1.5X').waitFor();
  const chosen = [0, 1, 2, 3, 4].map(place => day(nora, place).getAttribute('aria-checked'));
  assert.deepEqual(await Promise.all(chosen), ['false', 'false', 'true', 'true', 'false']);

  const saved = answerTo(nora, 'updatePlanItemMutation');
  await labelled(nora, 'Less').click();
  await shown(nora, 'SCALED 1.25X').waitFor();
  await saved;
  await labelled(nora, 'Remove').click();
  await shown(nora, 'The item was removed from your plan').waitFor();
  const planned = nora.getByRole('button', { name: /^Chana Masala .* servings/ }).first();
  await planned.waitFor({ state: 'detached' });
});

test('a part of the day is filled with a recipe and a product', async () => {
  const nora = await household.member('nora');
  const before = await dinners();
  await openTab(nora, 'PLAN');
  await labelled(nora, 'Add to plan').click();
  await tap(nora, 'Courses');
  await tap(nora, 'Dinner');
  // Until then, the first button of that name belongs to the plan, or to a product.
  await shown(nora, 'Lasagna for a Crowd').waitFor();
  const addFirst = () =>
    nora
      .getByLabel(/^Add .+ to plan$/)
      .filter({ visible: true })
      .first()
      .click();
  await addFirst();
  await shown(nora, 'DINNER').waitFor();
  await tap(nora, 'Add Recipe To Plan');
  await shown(nora, 'The recipe was added to your plan').waitFor();
  await shown(nora, `${before.length + 1} ITEMS`).waitFor();

  await labelled(nora, 'Search').click();
  await nora.getByPlaceholder('Search for Dinner').fill('spinach');
  // This also searches for what was typed.
  await labelled(nora, 'Filter').click();
  await nora.getByRole('button', { name: /^Show \d+ recipes$/ }).click();
  await tap(nora, 'Products');
  await shown(nora, 'Baby Spinach').waitFor();
  await addFirst();
  await shown(nora, 'DINNER').waitFor();
  await tap(nora, 'Add Product To Plan');
  await shown(nora, 'The product was added to your plan').waitFor();
  await goBack(nora);
  await shown(nora, `${before.length + 2} ITEMS`).waitFor();
  await nora.getByRole('button', { name: 'Baby Spinach', exact: true }).first().waitFor();
  await tap(nora, 'DONE');
  await nora.getByRole('tab', { name: 'CURRENT' }).waitFor();
  assert.deepEqual((await dinners()).length, before.length + 2);
});

test('two planned pieces of bought food are eaten with two presses', async () => {
  const nora = await household.member('nora');
  const { plan } = await household.ask<{
    plan: { planitemSet: { edges: { node: { id: string; product: { id: string } | null } }[] } };
  }>('nora', '{ plan { planitemSet { edges { node { id product { id } } } } } }');
  const walnuts = plan.planitemSet.edges.find(({ node }) => node.product)?.node;
  assert(walnuts?.product);
  const { purchase } = await household.ask<{ purchase: { id: string } }>(
    'nora',
    `{ purchase: purchaseByProductId(productId: ${walnuts.product.id}) { id } }`,
  );
  await household.ask(
    'nora',
    `mutation {
      updatePurchase(purchaseId: ${purchase.id}, availableQuantityFloat: 2) { message }
      updatePlanItem(planItemId: ${walnuts.id}, quantity: 2) { success }
    }`,
  );
  await openTab(nora, 'PLAN');
  await tap(nora, 'Halved Walnuts');
  const saved = Promise.all(
    ['updatePlanItemMutation', 'planQuery'].map(name => answerTo(nora, name)),
  );
  await tap(nora, 'I Ate This');
  await saved;
  await tap(nora, 'I Ate This');
  await shown(nora, 'I Ate This').waitFor({ state: 'detached' });
});
