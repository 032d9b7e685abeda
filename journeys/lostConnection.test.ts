import { test } from 'node:test';
import { Household } from './household.ts';
import { openShoppingList, openTab, readStorage, shown, tap, until } from './steps.ts';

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

test('filters that Nora chooses without a connection tell their number of recipes once it is back', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'COOK');
  await tap(nora, 'FILTER');
  await tap(nora, 'Time');
  await nora.context().setOffline(true);
  await nora.getByRole('checkbox', { name: '< 30 MIN' }).click();
  await shown(nora, 'Done').waitFor();
  await nora.context().setOffline(false);
  await nora.getByText(/^Show \d+ recipes$/).waitFor();
});

test('a housemate whose picture was missed without a connection gets their face back', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PROFILE');
  await nora.getByLabel('Settings').click();
  await nora.context().setOffline(true);
  await tap(nora, 'Household');
  await shown(nora, 'Sam Whitfield').waitFor();
  await nora.context().setOffline(false);
  const face = nora.locator('img[src*="sam"]');
  const isLoaded = () => face.evaluate(image => (image as HTMLImageElement).naturalWidth > 0);
  await until(isLoaded, 'his picture is missing');
});

test('on a bad line, Nora keeps her list, although a housemate has left and the server has started again', async () => {
  const nora = await openShoppingList(await household.member('nora'));
  const { me } = await household.ask<{ me: { household: { id: string } } }>(
    'nora',
    '{ me { household { id } } }',
  );
  await household.ask(
    'grace',
    `mutation { addUserToHouseholdMutation(householdId: ${me.household.id}) { message } }`,
  );
  await household.ask('grace', 'mutation { leaveHouseholdMutation { message } }');
  const isListStored = async () => (await readStorage(nora)).includes('shoppinglistitemSet');
  await until(isListStored, 'the list is not stored');
  await household.stopBackEnd();
  await nora.route('**/graphql', request => request.abort());
  const news = new Promise(resolve =>
    nora.on('websocket', socket => socket.once('framereceived', resolve)),
  );
  await household.startBackEnd();
  await news;
  await nora.reload();
  await openShoppingList(nora);
});
