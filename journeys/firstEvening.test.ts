import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { categoryRow, enterName, labelled, register, tap } from './steps.ts';

const household = await Household.open();

async function newcomer(firstName: string) {
  const page = await household.person();
  await register(page, `${firstName.toLowerCase()}@larderix.example`);
  await enterName(page, firstName, 'Quince');
  return page;
}

const tick = (page: Page, food: string) =>
  page.getByRole('checkbox', { name: food, exact: true }).click();

test('ten taps and a minute after registering, three foods are in the pantry', async () => {
  const ida = await newcomer('Ida');
  const start = Date.now();
  const taps = [
    () => tap(ida, 'Create new household'),
    () => tap(ida, 'Select ingredients from a list'),
    () => tick(ida, 'Garlic'),
    () => tick(ida, 'Onions'),
    () => tap(ida, 'NEXT'),
    () => tap(ida, 'SKIP'),
    () => tick(ida, 'Eggs'),
    () => tap(ida, 'NEXT'),
    () => tap(ida, 'SKIP'),
    () => tap(ida, 'SKIP'),
  ];
  for (const next of taps) await next();
  await categoryRow(ida, 'Fruits & Vegetables').waitFor();
  assert(taps.length <= 10 && Date.now() - start < 60_000);
  for (const food of ['Garlic, 1', 'Onions, 1', 'Eggs, 1']) await labelled(ida, food).waitFor();

  await tap(ida, 'Skip Tour');
  await tap(ida, 'Continue');
  await ida.reload();
  await categoryRow(ida, 'Fruits & Vegetables').click();
  for (const question of ['Let’s get set up', 'Skip Tour', 'Set Up Your Pantry']) {
    assert.equal(await ida.getByText(question).count(), 0);
  }
});
