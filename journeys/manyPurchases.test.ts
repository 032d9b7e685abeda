import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { Household, signIn, tap } from './household.ts';

let household: Household;
before(async () => {
  household = await Household.open();
});
after(() => household?.close());

const DAIRY = [
  'Free Range Eggs',
  'Fresh Mozzarella',
  'Plain Greek Yogurt',
  'Sharp Cheddar',
  'Unsalted Butter',
  'Whole Milk',
];

test('Nora sorts the dairy shelf and takes out three things at once', async () => {
  const nora = await household.person();
  const shown = (text: string) =>
    nora.getByText(text, { exact: true }).filter({ visible: true }).last();
  const goBack = () => nora.getByLabel('Back').filter({ visible: true }).last().click();
  const openDairy = () => nora.getByRole('button', { name: 'Dairy', exact: true }).last().click();
  const listed = async () => {
    const tops = await Promise.all(
      DAIRY.map(async name => {
        const row = shown(name);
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
    await tap(nora, 'REMOVE');
    await shown('Removing 3 purchases from your pantry').waitFor();
  };

  await signIn(nora, 'nora@larderix.example');
  await openDairy();
  await tap(nora, 'DEFAULT');
  await tap(nora, 'Alphabetical');
  await shown('A TO Z').waitFor();
  await goBack();
  await openDairy();
  await shown('A TO Z').waitFor();
  await shown('Whole Milk').waitFor();
  assert.deepEqual(await listed(), DAIRY);

  await takeOutThree();
  await tap(nora, 'CANCEL');
  await shown('Removing 3 purchases from your pantry').waitFor({ state: 'hidden' });
  await nora.reload();
  await openDairy();
  await shown('6 ITEMS').waitFor();

  await takeOutThree();
  await shown('3 purchases were removed from your pantry').waitFor();
  await shown('3 ITEMS').waitFor();
  assert.deepEqual(await listed(), DAIRY.slice(3));

  await goBack();
  await nora.getByLabel('Pantry options').click();
  await tap(nora, 'Pantry History');
  await shown('Pantry History').waitFor();
  const rows = nora.getByRole('checkbox').filter({ visible: true });
  await rows.nth(3).waitFor();
  const latest = await Promise.all([0, 1, 2].map(row => rows.nth(row).getAttribute('aria-label')));
  assert.deepEqual(
    latest.sort(),
    DAIRY.slice(0, 3).map(name => `Select ${name}`),
  );
});
