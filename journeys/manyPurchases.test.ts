import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import { categoryRow, goBack, leavePantryAsItIs, scrollTo, shown, tap } from './steps.ts';

const household = await Household.open();

const DAIRY = [
  'Free Range Eggs',
  'Fresh Mozzarella',
  'Grated Parmesan',
  'Plain Greek Yogurt',
  'Sharp Cheddar',
  'Unsalted Butter',
  'Whole Milk',
];

test('Nora sorts the dairy shelf and takes out three things at once', async () => {
  const nora = await household.member('nora');
  const openDairy = () => categoryRow(nora, 'Dairy').last().click();
  const listed = async () => {
    const tops = await Promise.all(
      DAIRY.map(async name => {
        const row = shown(nora, name);
        return { name, top: (await row.count()) ? (await row.boundingBox())?.y : undefined };
      }),
    );
    return tops
      .filter(({ top }) => top !== undefined)
      .sort((a, b) => Number(a.top) - Number(b.top))
      .map(({ name }) => name);
  };
  const takeOutThree = async () => {
    await tap(nora, 'MULTI-SELECT');
    for (const name of DAIRY.slice(0, 3)) await nora.getByLabel(`Select ${name}`).click();
    // The button is gone at the second click, which must not open the tab below it.
    await shown(nora, 'REMOVE').dblclick();
    await shown(nora, 'Removing 3 purchases from your pantry').waitFor();
  };

  await openDairy();
  await tap(nora, 'DEFAULT');
  await tap(nora, 'Alphabetical');
  await shown(nora, 'A TO Z').waitFor();
  await goBack(nora);
  await openDairy();
  await shown(nora, 'A TO Z').waitFor();
  await shown(nora, 'Whole Milk').waitFor();
  assert.deepEqual(await listed(), DAIRY);

  await takeOutThree();
  await tap(nora, 'CANCEL');
  await shown(nora, 'Removing 3 purchases from your pantry').waitFor({ state: 'hidden' });
  await nora.reload();
  await openDairy();
  await shown(nora, `${DAIRY.length} ITEMS`).waitFor();

  await takeOutThree();
  await shown(nora, '3 purchases were removed from your pantry').waitFor();
  await shown(nora, `${DAIRY.length - 3} ITEMS`).waitFor();
  assert.deepEqual(await listed(), DAIRY.slice(3));

  await goBack(nora);
  await nora.getByLabel('Pantry options').click();
  await tap(nora, 'Pantry History');
  await shown(nora, 'Pantry History').waitFor();
  const rows = nora.getByRole('checkbox').filter({ visible: true });
  await rows.nth(3).waitFor();
  const latest = await Promise.all([0, 1, 2].map(row => rows.nth(row).getAttribute('aria-label')));
  assert.deepEqual(
    latest.sort(),
    DAIRY.slice(0, 3).map(name => `Select ${name}`),
  );
});

test('Grace empties a category, and sees what the others have lost by it', async () => {
  const grace = await household.member('grace');
  await leavePantryAsItIs(grace);
  const all = categoryRow(grace, 'All');
  await scrollTo(grace, all);
  await all.click();
  await shown(grace, 'Free Range Eggs').waitFor();
  await goBack(grace);
  await all.hover();
  await grace.mouse.wheel(0, -10_000);
  await tap(grace, 'Dairy');
  await tap(grace, 'Delete All Dairy Items');
  await tap(grace, 'Delete All');
  await grace.getByLabel('Add products to Dairy').waitFor();
  await scrollTo(grace, all);
  await all.click();
  await shown(grace, 'MULTI-SELECT').waitFor();
  assert.equal(await shown(grace, 'Free Range Eggs').count(), 0);
  assert.equal(await grace.getByText(/^Lost network connection/).count(), 0);
});
