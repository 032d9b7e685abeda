import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { scrollTo, shown, signIn, tap } from './steps.ts';

const household = await Household.open();

async function openBread(page: Page) {
  await page.getByLabel('Whole Wheat Bread').filter({ visible: true }).first().click();
  await tap(page, 'Product Details');
  await page.getByText('Local Prices').waitFor();
}

test('Nora looks at her bread, wants more of it, and finds what is like it', async () => {
  const nora = await household.member('nora');
  await openBread(nora);

  await tap(nora, 'ADD TO LIST');
  await nora.getByText('REMOVE FROM LIST').waitFor();
  await tap(nora, 'Save');
  await shown(nora, 'Saved').waitFor();
  await nora.reload();
  await openBread(nora);
  await shown(nora, 'Saved').waitFor();
  await nora.getByText('REMOVE FROM LIST').waitFor();

  await scrollTo(nora, nora.getByText('Related Products'));
  await nora.getByText('More by Golden Sheaf').waitFor();
  await tap(nora, 'Details');
  await tap(nora, 'Bread & Tortillas');
  await nora.getByText('Flour Tortillas').waitFor();
  await scrollTo(nora, nora.getByText("That's all the products in this list"));

  await tap(nora, 'Sourdough Bread');
  const missing = nora.getByText('NOT IN YOUR PANTRY').filter({ visible: true });
  await missing.waitFor();
  await tap(nora, 'ADD TO PANTRY');
  await nora.getByText('The product was added to your pantry').waitFor();
  await missing.waitFor({ state: 'hidden' });
});

test('the bread that Nora shares opens for Grace as soon as she has signed in', async () => {
  const nora = await household.member('nora');
  await nora.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openBread(nora);
  await tap(nora, 'Share');
  await shown(nora, 'Copied to clipboard').waitFor();
  const message = await nora.evaluate(() => navigator.clipboard.readText());
  const [link] = message.match(/http\S+/) ?? assert.fail(`no link in "${message}"`);

  const grace = await household.person();
  await grace.goto(link);
  await signIn(grace, 'grace@larderix.example');
  await shown(grace, 'Whole Wheat Bread').waitFor();
  await shown(grace, 'NOT IN YOUR PANTRY').waitFor();
});
