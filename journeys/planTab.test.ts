import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, phone, tablet } from './household.ts';
import {
  labelled,
  leavePantryAsItIs,
  listRow,
  openTab,
  scrollTo,
  shown,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

const openPlan = async (page: Page) => {
  await openTab(page, 'PLAN');
  await shown(page, 'CURRENT').waitFor();
};

const today = new Intl.DateTimeFormat('en-US', { weekday: 'long' }).format();

test('the plan opens on today, and its layout survives a restart', async () => {
  const nora = await household.member('nora');
  await openPlan(nora);
  const heading = nora.getByRole('heading', { name: today, exact: true });
  await until(async () => ((await heading.boundingBox())?.y ?? 999) < 200, 'today is further down');

  // Screen readers follow the page, in which the days above today were added last.
  await until(async () => {
    const days = await nora.getByRole('heading', { name: /day$/ }).all();
    const places = await Promise.all(days.map(async day => (await day.boundingBox())?.y ?? 0));
    return places.length > 3 && places.every((place, at) => at === 0 || place > places[at - 1]);
  }, 'the days have another order for screen readers');

  // Another tab closes the plan, which then shows the same place again.
  const place = await heading.boundingBox();
  await tap(nora, 'NEXT');
  await shown(nora, 'START NOW').waitFor();
  await tap(nora, 'CURRENT');
  await heading.waitFor();
  await until(async () => (await heading.boundingBox())?.y === place?.y, 'today has moved');

  await labelled(nora, 'Plan options').click();
  await tap(nora, 'Switch to Category Layout');
  await shown(nora, 'Dinner').waitFor();
  await nora.reload();
  await openPlan(nora);
  await shown(nora, 'Dinner').waitFor();
  await labelled(nora, 'Plan options').click();
  await tap(nora, 'Switch to Calendar Layout');

  // A wide window shows the days of the week side by side.
  await nora.setViewportSize(tablet);
  const tops = async () => {
    const days = await nora.getByRole('heading', { name: /day$/ }).filter({ visible: true }).all();
    return Promise.all(days.map(async day => (await day.boundingBox())?.y));
  };
  await until(async () => {
    const [first, ...others] = await tops();
    return others.length === 6 && others.every(top => top === first);
  }, 'the days stand below each other');
  await nora
    .getByText(/^\d+ kcal$/)
    .first()
    .waitFor();
  await nora.setViewportSize(phone);
});

test('a new household’s plan is on its first day, also where that day begins earliest', async () => {
  // The application sends this some seconds after a start, and the plan may be opened before.
  await household.ask(
    'grace',
    'mutation { locationMutation(timeZone: "Pacific/Kiritimati") { success } }',
  );
  const grace = await household.memberElsewhere('grace', 'Pacific/Kiritimati');
  await leavePantryAsItIs(grace);
  await openPlan(grace);
  await tap(grace, 'CURRENT');
  await shown(grace, 'DAY 1/7').waitFor();
});

test('the next plan starts: what is missing is on the list, the old plan under PAST', async () => {
  const [nora, sam] = await Promise.all([household.member('nora'), household.member('sam')]);
  await openPlan(sam);
  await openPlan(nora);
  await tap(nora, 'NEXT');
  await shown(nora, 'Overnight Oats with Raspberries and Almonds').waitFor();
  await tap(nora, 'START NOW');
  await tap(nora, 'Change Start Date To Today');
  await tap(nora, 'Yes, sync it to my Shopping List');
  await nora.getByText('CHECK ALL').filter({ visible: true }).first().click();
  await nora.getByText(/^Add \d\d ingredients to my/).waitFor();
  await tap(nora, 'Cucumber');
  await nora.getByText(/^Add \d+ ingredients to my/).click();
  await tap(nora, 'Add 1 ingredient to my Pantry');

  await shown(nora, 'DAY 1/7').waitFor();
  await shown(nora, 'Overnight Oats with Raspberries and Almonds').waitFor();
  // The open plan of the other member changes, too, and begins at its top.
  const progress = shown(sam, 'DAY 1/7');
  await until(async () => ((await progress.boundingBox())?.y ?? 0) > 0, 'it is scrolled away');
  await tap(nora, 'PAST');
  await nora
    .getByText(/^FINISHED ON/)
    .first()
    .waitFor();

  await openTab(nora, 'SHOP');
  await scrollTo(nora, listRow(nora, 'Raspberries'));
  assert.equal(await listRow(nora, 'Cucumber').count(), 0);
});

test('without a connection the plan can be read, and a change that fails is taken back', async () => {
  const nora = await household.member('nora');
  await openPlan(nora);
  await nora.context().setOffline(true);
  const sync = nora.getByRole('switch', { name: 'Sync with shopping list' });
  await sync.click();
  await nora.getByText('Lost network connection. Please, try again later.').waitFor();
  assert.equal(await sync.isChecked(), true);
  await tap(nora, 'NEXT');
  await tap(nora, 'CURRENT');
  await shown(nora, 'Overnight Oats with Raspberries and Almonds').waitFor();
  await nora.context().setOffline(false);
});
