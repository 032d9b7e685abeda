import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  allAnswered,
  categoryRow,
  enterName,
  labelled,
  openSettings,
  openTab,
  register,
  shown,
  tap,
  until,
} from './steps.ts';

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

test('what somebody plans first is on the plan, instead of the offer to plan', async () => {
  const otto = await newcomer('Otto');
  await tap(otto, 'Join existing household');
  await allAnswered(otto);
  await otto.reload();
  await openTab(otto, 'PLAN');
  await shown(otto, 'Get Started').waitFor();
  const { nextPlan } = await household.ask<{ nextPlan: { id: string } }>(
    'otto',
    '{ nextPlan { id } }',
  );
  const add = (dish: string) =>
    household.ask('otto', `mutation { addCollectionItemToPlan(${dish}) { success } }`);
  await add(`planId: ${nextPlan.id}, note: "Soup for next week"`);
  await tap(otto, 'Soup for next week');
  await labelled(otto, 'Remove').click();
  await shown(otto, 'Get Started').waitFor();

  await openTab(otto, 'SHOP');
  await add('recipeId: 1');
  const { recipe } = await household.ask<{ recipe: { title: string } }>(
    'otto',
    '{ recipe(id: 1) { title } }',
  );
  await openTab(otto, 'PLAN');
  await tap(otto, recipe.title);
});

const PANTRY_TIPS = [
  'Tap here to add products to your Pantry.',
  'The barcode scanner is a great way to quickly add your spices.',
  'Tap on a pantry product to see more details and update it.',
  'Larderix estimates expiration dates for products or you can set an exact date.',
  'Remove products from your pantry after you consume them.',
];

test('someone who taps all the time still sees every step of a tour, and nothing else', async () => {
  const sam = await household.member('sam');
  await openSettings(sam, 'Tutorials');
  await tap(sam, 'Pantry Introduction');
  for (const tip of PANTRY_TIPS) {
    const step = sam.getByLabel(tip);
    await step.waitFor();
    await until(async () => {
      await sam.mouse.click(180, 400);
      return (await step.count()) === 0;
    }, 'The tour stands still');
    await sam.mouse.click(180, 400);
  }
  await tap(sam, 'Skip for now');
  await shown(sam, 'Getting Started Checklist').waitFor();
});
