import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  goBack,
  labelled,
  leavePantryAsItIs,
  openTab,
  scrollTo,
  shown,
  signIn,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

/** Returns the number of plans on the button, after waiting for it. */
const found = async (page: Page) => {
  const text = await page.getByText(/^Show \d+ Meal Plans?$/).textContent();
  return Number(text?.match(/\d+/)?.[0]);
};

const openTemplates = async (page: Page) => {
  await openTab(page, 'PLAN');
  await labelled(page, 'Add to plan').click();
  await tap(page, 'Template Plans');
};

test('a new household answers five questions, and follows a plan that suits it', async () => {
  for (const step of ['PLAN_DIET_QUESTIONS', 'PLAN_INTRO']) {
    const undone = `onboardingStep: "${step}", completed: false`;
    await household.ask(
      'grace',
      `mutation { onboardingStepMutation(${undone}) { onboardingStep { step } } }`,
    );
  }
  const grace = await household.member('grace');
  await leavePantryAsItIs(grace);
  await openTab(grace, 'PLAN');
  await tap(grace, 'Get Started');
  await tap(grace, 'Save Time');
  await tap(grace, 'Continue');
  for (const diet of ['Vegan', 'Vegetarian', 'Vegan']) await tap(grace, diet);
  await tap(grace, 'Continue');
  await tap(grace, 'No food allergies');
  await labelled(grace, 'Adult (full portions)').getByLabel('More').click();
  await tap(grace, 'Continue');
  await tap(grace, 'Set Reminder');
  await shown(grace, 'While following a Vegetarian diet').waitFor();
  await tap(grace, 'Continue');

  await shown(grace, 'Your meal plans are ready!').waitFor();
  await shown(grace, '2 ADULTS').waitFor();
  await tap(grace, 'VEGETARIAN');
  const before = await found(grace);
  await tap(grace, 'NO MILK');
  await until(async () => (await found(grace)) < before, 'plans with milk are still offered');
  await grace.getByText(/^Show \d+ Meal Plans?$/).click();
  await shown(grace, 'NO MILK').waitFor();

  await grace.getByRole('button', { name: /^Plants All Week/ }).click();
  await tap(grace, 'Select This Meal Plan');
  await grace.getByText('CHECK ALL').first().click();
  await grace.getByText(/^Add \d+ ingredients to my/).click();
  await shown(grace, 'Your Plan is Ready!').waitFor();
  for (const title of ['Customize Your Plan', 'Automatic Shopping List', 'Get Your Groceries']) {
    await tap(grace, 'NEXT');
    await shown(grace, title).hover();
  }
  await tap(grace, 'DONE');
  await shown(grace, 'Maple Pecan Granola').waitFor();
  await openTab(grace, 'SHOP');
  await scrollTo(grace, grace.getByRole('checkbox', { name: 'Butternut squash', exact: true }));
});

test('a plan of one’s own becomes a template that others find', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PLAN');
  await tap(nora, 'PAST');
  await tap(nora, 'Seven Easy Dinners');
  await shown(nora, 'Make a Template Meal Plan').waitFor();

  // Nothing is created if the user goes back.
  await tap(nora, 'SAVE AS TEMPLATE');
  await shown(nora, 'SAVE TEMPLATE PLAN').waitFor();
  await goBack(nora);
  await tap(nora, 'SAVE AS TEMPLATE');
  await tap(nora, 'Title');
  await nora.getByRole('textbox', { name: 'Plan Title' }).fill('Nora’s Good Week');
  await tap(nora, 'Save');
  await tap(nora, 'SAVE TEMPLATE PLAN');
  await tap(nora, 'Nora’s Good Week');
  await shown(nora, 'Select This Meal Plan').waitFor();
  const { availablePlans } = await household.ask<{ availablePlans: { edges: unknown[] } }>(
    'nora',
    '{ availablePlans(myPlans: true) { edges { node { name } } } }',
  );
  assert.equal(availablePlans.edges.length, 3);

  const sam = await household.member('sam');
  await openTemplates(sam);
  const template = sam.getByRole('button', { name: /^Nora’s Good Week/ });
  await scrollTo(sam, template);
  await template.click();
  await tap(sam, 'Save');
  await shown(sam, 'Saved').waitFor();

  await labelled(nora, 'Plan options').click();
  await tap(nora, 'Delete Plan');
  await shown(nora, 'The plan was deleted').waitFor();
  await shown(nora, 'New Template').waitFor();
});

test('a link to a template of one’s own opens it for another household, also before signing in', async () => {
  type Created = { createTemplatePlan: { plan: { dynamicLink: string } } };
  const { createTemplatePlan } = await household.ask<Created>(
    'nora',
    'mutation { createTemplatePlan(title: "Just for You") { plan { dynamicLink } } }',
  );
  const { dynamicLink } = createTemplatePlan.plan;
  const newcomer = await household.person();
  await newcomer.goto(dynamicLink);
  await signIn(newcomer, 'hazel@larderix.example');
  await shown(newcomer, 'Just for You').waitFor();

  const grace = await household.member('grace');
  await grace.goto(dynamicLink);
  await shown(grace, 'Just for You').waitFor();
  await tap(grace, 'Save');
  await shown(grace, 'Saved').waitFor();
});
