import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import { Household } from './household.ts';
import { labelled, listRow, shown, tap } from './steps.ts';

const household = await Household.open();

const RECEIPT = fileURLToPath(new URL('../backend/static/samples/receipt.jpg', import.meta.url));

test('a photographed receipt is read, reviewed, and fills the pantry', async () => {
  const nora = await household.member('nora');
  await labelled(nora, 'Add to pantry').click();
  await tap(nora, 'Scan receipt');
  // This machine has no camera.
  const chooser = nora.waitForEvent('filechooser');
  await tap(nora, 'Choose a photo');
  await (await chooser).setFiles(RECEIPT);
  await tap(nora, 'Finish');

  await shown(nora, 'Review Matches').waitFor({ timeout: 60_000 });
  await shown(nora, 'GALA APPLES').waitFor();
  await tap(nora, 'Next');
  const isUnidentified = shown(nora, 'Skip');
  if (await isUnidentified.isVisible()) await isUnidentified.click();

  await shown(nora, '$31.31').waitFor();
  await listRow(nora, 'Oat Milk').click();
  await listRow(nora, 'Black Beans').click();
  await tap(nora, 'Add 2 selected items to pantry');
  await nora.getByText('2 products added to your Pantry').waitFor();
  const [{ node }] = (
    await household.ask<{ householdPurchases: { edges: { node: { price: number } }[] } }>(
      'nora',
      '{ householdPurchases(searchTerm: "oat milk", first: 1) { edges { node { price } } } }',
    )
  ).householdPurchases.edges;
  if (node.price !== 4.99) throw new Error(`The oat milk cost $4.99, not $${node.price}`);
});
