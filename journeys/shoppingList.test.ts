import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { goBack, labelled, listRow, openShoppingList, shown, tap, until } from './steps.ts';

const household = await Household.open();

const isTicked = async (page: Page, name: string) =>
  (await listRow(page, name).getAttribute('aria-checked')) === 'true';

const sees = (page: Page, name: string, ticked: boolean) =>
  until(async () => (await isTicked(page, name)) === ticked, `${name} is not as it should be`);

const inTheShop = async (firstName: 'nora' | 'sam') =>
  openShoppingList(await household.member(firstName));

const [nora, sam] = await Promise.all([inTheShop('nora'), inTheShop('sam')]);

test('what is ticked without a signal stays, and Sam sees it once there is one', async () => {
  await nora.context().setOffline(true);
  await listRow(nora, 'Blueberries').click();
  await sees(nora, 'Blueberries', true);
  await nora.getByText('No connection.').waitFor();
  assert.equal(await isTicked(sam, 'Blueberries'), false);
  await nora.context().setOffline(false);
  await sees(sam, 'Blueberries', true);
  await sees(nora, 'Blueberries', true);
});

test('a tick outlives the application, which was closed before it could be saved', async () => {
  const grocer = await inTheShop('nora');
  const phone = grocer.context();
  await phone.setOffline(true);
  await listRow(grocer, 'Coffee').click();
  await sees(grocer, 'Coffee', true);
  await grocer.waitForTimeout(300);
  await grocer.close();
  await phone.setOffline(false);
  const reopened = await phone.newPage();
  await reopened.goto(household.address);
  await sees(sam, 'Coffee', true);
});

test('two quick presses tick and untick, and a list read earlier undoes neither', async () => {
  await household.pull('trouble', { operation: 'shoppingListQuery', delay: 1500 });
  await household.ask(
    'sam',
    'mutation { addManualStringShoppingListItem(manualString: "Sponges") { success } }',
  );
  await listRow(nora, 'Eggs').click();
  await nora.waitForTimeout(2500);
  assert.equal(await isTicked(nora, 'Eggs'), true, 'the late list took the tick away');
  await listRow(nora, 'Eggs').dblclick();
  await sees(nora, 'Eggs', false);
  await nora.waitForTimeout(1200);
  await sees(nora, 'Eggs', true);
  await sees(sam, 'Eggs', true);
});

test('a tick that the back end refuses is taken back with a word', async () => {
  await household.pull('trouble', {
    operation: 'checkUncheckShoppingListItemsMutation',
    delay: 300,
    error: 'Not today',
  });
  await listRow(nora, 'Buttermilk').click();
  await sees(nora, 'Buttermilk', true);
  await nora.getByText('Could not toggle your items.').waitFor();
  await sees(nora, 'Buttermilk', false);
});

test('Sam deletes what Nora is editing', async () => {
  await tap(nora, 'Maple syrup');
  await nora.getByLabel('ITEM NAME').fill('Dark maple syrup');
  await listRow(sam, 'Maple syrup').waitFor();
  type List = {
    shoppingList: { shoppinglistitemSet: { edges: { node: { id: string; title: string } }[] } };
  };
  const { shoppingList } = await household.ask<List>(
    'sam',
    '{ shoppingList { shoppinglistitemSet { edges { node { id title } } } } }',
  );
  const syrup = shoppingList.shoppinglistitemSet.edges.find(({ node }) =>
    /^maple/i.test(node.title),
  );
  await household.ask(
    'sam',
    `mutation { deleteShoppingListItems(itemIds: [${syrup?.node.id}]) { success } }`,
  );
  await tap(nora, 'Save');
  await nora.getByText('The item is no longer on your list').waitFor();
  await nora.keyboard.press('Escape');
  await listRow(nora, 'Maple syrup').waitFor({ state: 'detached' });
  await listRow(sam, 'Maple syrup').waitFor({ state: 'detached' });
});

test('Nora writes what she needs, and takes one thing back', async () => {
  await labelled(nora, 'Add to shopping list').click();
  await tap(nora, 'Write a list item');
  const field = nora.getByRole('textbox', { name: 'What would you like to add?' });
  await field.pressSequentially('eggpl');
  await field.press('Enter');
  await shown(nora, 'Eggplant was added to your list').waitFor();
  await field.pressSequentially('Paper lanterns');
  await field.press('Enter');
  await shown(nora, 'Paper lanterns was added to your list').waitFor();
  await tap(nora, 'UNDO');
  await goBack(nora);
  await listRow(sam, 'Eggplant').waitFor();
  await sam.waitForTimeout(1500);
  assert.equal(await listRow(sam, 'Paper lanterns').count(), 0);
});
