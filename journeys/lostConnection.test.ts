import { test } from 'node:test';
import { Household } from './household.ts';
import { openTab, shown, tap } from './steps.ts';

const household = await Household.open();

test('what could not be read without a connection comes by itself once it is back', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PROFILE');
  await nora.route('**/graphql', request => request.abort());
  await tap(nora, 'Receipts');
  await shown(nora, 'Try again').waitFor();
  await openTab(nora, 'PLAN');
  await shown(nora, 'Try again').waitFor();

  await nora.unroute('**/graphql');
  await nora.getByText('BREAKFAST').first().waitFor();
  await openTab(nora, 'PROFILE');
  await nora
    .getByText(/in your pantry$/)
    .first()
    .waitFor();
});
