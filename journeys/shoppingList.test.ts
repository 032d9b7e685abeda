import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, phone } from './household.ts';
import {
  goBack,
  holdAnswer,
  labelled,
  listRow,
  openShoppingList,
  openTab,
  scrollTo,
  shown,
  signIn,
  tap,
  until,
  writeListItem,
} from './steps.ts';

const household = await Household.open();

const TICK = 'checkUncheckShoppingListItemsMutation';

const isTicked = async (page: Page, name: string) =>
  (await listRow(page, name).getAttribute('aria-checked')) === 'true';

const sees = (page: Page, name: string, ticked: boolean) =>
  until(async () => (await isTicked(page, name)) === ticked, `${name} is not as it should be`);

const write = (firstName: string, text: string) =>
  household.ask(
    firstName,
    `mutation { addManualStringShoppingListItem(manualString: "${text}") { success } }`,
  );

/** The list only renders the rows near the visible ones. In this window, that is all of them. */
const HIGH_WINDOW = { width: phone.width, height: 2000 };

async function inTheShop(firstName: 'nora' | 'sam') {
  const page = await household.member(firstName);
  await page.setViewportSize(HIGH_WINDOW);
  return openShoppingList(page);
}

const [nora, sam] = await Promise.all([inTheShop('nora'), inTheShop('sam')]);

test('an item that was ticked without a connection stays ticked, and Sam sees it later', async () => {
  await nora.context().setOffline(true);
  await listRow(nora, 'Blueberries').click();
  await sees(nora, 'Blueberries', true);
  await nora.getByText('No connection.').waitFor();
  assert.equal(await isTicked(sam, 'Blueberries'), false);
  await nora.context().setOffline(false);
  await sees(sam, 'Blueberries', true);
  await sees(nora, 'Blueberries', true);
});

test('a tick is saved although the application was closed at once', async () => {
  const grocer = await openShoppingList(await household.memberElsewhere('nora'));
  const phone = grocer.context();
  await phone.setOffline(true);
  await listRow(grocer, 'Coffee').click();
  await sees(grocer, 'Coffee', true);
  // Nobody closes it any sooner, and the browser stores the tick in 40 ms.
  await grocer.waitForTimeout(200);
  await grocer.close();
  await phone.setOffline(false);
  const reopened = await phone.newPage();
  await reopened.goto(household.address);
  await sees(sam, 'Coffee', true);
});

test('a tick that the back end refuses is removed, with a message', async () => {
  await household.pull('trouble', {
    operation: TICK,
    delay: 1500,
    error: 'Not today',
  });
  await listRow(nora, 'Buttermilk').click();
  await sees(nora, 'Buttermilk', true);
  await nora.getByText('Not today').waitFor();
  await sees(nora, 'Buttermilk', false);
});

test('an older answer doesn’t undo a tick, and each of three quick presses counts', async () => {
  const { isRead, arrive } = await holdAnswer(nora, 'shoppingListQuery');
  await write('sam', 'Sponges');
  await isRead;
  await listRow(nora, 'Eggs').click();
  await sees(nora, 'Eggs', true);
  arrive();
  await listRow(nora, 'Sponges').waitFor();
  assert.equal(await isTicked(nora, 'Eggs'), true, 'the late list took the tick away');
  await listRow(nora, 'Eggs').click({ clickCount: 3 });
  await sees(nora, 'Eggs', false);
  await sees(sam, 'Eggs', false);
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

/**
 * A new item is only sent when its "Undo" is over. So when Sam sees it, nothing that Nora did
 * before still waits.
 */
async function allIsSentBefore(laterItem: string) {
  const field = await writeListItem(nora);
  await field.pressSequentially(laterItem);
  await field.press('Enter');
  await goBack(nora);
  await listRow(sam, laterItem).waitFor();
}

test('Nora writes what she needs, and takes one thing back', async () => {
  const field = await writeListItem(nora);
  await field.pressSequentially('eggpl');
  await field.press('Enter');
  await shown(nora, 'Eggplant was added to your list').waitFor();
  await field.pressSequentially('Paper lanterns');
  await field.press('Enter');
  await shown(nora, 'Paper lanterns was added to your list').waitFor();
  await tap(nora, 'UNDO');
  await goBack(nora);
  await listRow(sam, 'Eggplant').waitFor();
  await allIsSentBefore('Candles');
  assert.equal(await listRow(sam, 'Paper lanterns').count(), 0);
});

test('a list that Nora pastes becomes one item for each line', async () => {
  await nora.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await nora.evaluate(() => navigator.clipboard.writeText('☐ Tofu\n☐ Crayons\n'));
  const field = await writeListItem(nora);
  await field.press('ControlOrMeta+V');
  await field.press('Enter');
  await goBack(nora);
  for (const name of ['Tofu', 'Crayons']) await listRow(sam, name).waitFor();
});

test('items that are added, edited and deleted without a connection show at once, and are saved later', async () => {
  for (const text of ['Napkins', 'Straws']) await write('sam', text);
  await listRow(nora, 'Straws').waitFor();
  await nora.context().setOffline(true);

  await tap(nora, 'Napkins');
  await nora.getByLabel('ITEM NAME').fill('Paper napkins');
  // Waits until the sheet has opened.
  await shown(nora, 'Save').click({ trial: true });
  // A tap beside the sheet saves what was typed. It isn't at the very top, because a toast may be
  // there.
  await nora.mouse.click(180, 110);
  await listRow(nora, 'Paper napkins').waitFor();
  await tap(nora, 'Straws');
  await tap(nora, 'Delete');
  await listRow(nora, 'Straws').waitFor({ state: 'detached' });

  const field = await writeListItem(nora);
  await field.pressSequentially('Birthday cake');
  await field.press('Enter');
  await goBack(nora);
  await listRow(nora, 'Birthday cake').waitFor();
  await nora.getByLabel('Not sent yet').first().waitFor();

  await nora.context().setOffline(false);
  for (const name of ['Birthday cake', 'Paper napkins']) await listRow(sam, name).waitFor();
  await listRow(sam, 'Straws').waitFor({ state: 'detached' });
  await until(
    async () => (await nora.getByLabel('Not sent yet').count()) === 0,
    'a mark stays after everything was sent',
  );
});

test('a late removal doesn’t delete an item that Sam has added again', async () => {
  await write('sam', 'Cocoa');
  await tap(nora, 'Cocoa');
  await nora.context().setOffline(true);
  await tap(nora, 'Delete');
  await listRow(nora, 'Cocoa').waitFor({ state: 'detached' });
  await write('sam', 'Cocoa');
  await nora.context().setOffline(false);
  await listRow(nora, 'Cocoa').waitFor();
  assert.equal(await listRow(sam, 'Cocoa').count(), 1);
});

test('removing a recipe from the list can be undone', async () => {
  const recipe = nora.getByRole('button', { name: /^Fluffy Buttermilk Pancakes/ });
  await recipe.scrollIntoViewIfNeeded();
  await recipe.click();
  await tap(nora, 'Remove Recipe From Shopping List');
  await listRow(nora, 'Blueberries').waitFor({ state: 'detached' });
  await nora.getByText(/NOT ON YOUR LIST/).waitFor({ state: 'detached' });
  await tap(nora, 'UNDO');
  await listRow(nora, 'Blueberries').waitFor();
  await recipe.waitFor();
  await allIsSentBefore('Matches');
  assert.equal(await listRow(sam, 'Blueberries').count(), 1);
});

test('recommended food stays in its place while some of it is added and taken back', async () => {
  const heading = shown(nora, 'RECOMMENDED');
  await scrollTo(nora, heading);
  const top = async () => Math.round((await heading.boundingBox())?.y ?? 0);
  const lettuce = nora.getByRole('button', { name: /^Lettuce/ });
  // Scrolls until nothing covers it.
  await lettuce.click({ trial: true });
  const before = await top();
  await lettuce.click();
  await nora.getByText('Lettuce was added to your list').waitFor();
  await listRow(nora, 'Lettuce').waitFor({ state: 'attached' });
  await tap(nora, 'UNDO');
  await nora.getByText('Lettuce was removed from your list').waitFor();
  await until(async () => (await top()) === before, 'the recommendations have moved');
});

test('with ticked items hidden, quick taps tick the rows that were pressed', async () => {
  await labelled(nora, 'Shopping list options').click();
  await tap(nora, 'Hide checked items');
  const rows = nora.getByRole('checkbox').filter({ visible: true });
  await nora.getByText('Hiding checked items').waitFor({ state: 'detached' });
  await rows.first().evaluate(row => row.scrollIntoView({ block: 'center' }));
  // Waits until the row has stopped moving.
  await rows.nth(2).click({ trial: true });
  // Rows near the edges are covered by the header and the buttons.
  const inReach = await rows.evaluateAll(all =>
    all
      .map(row => ({ name: row.ariaLabel ?? '', y: row.getBoundingClientRect().y }))
      .filter(({ y }) => y > 100 && y < 1800)
      .slice(0, 3),
  );
  assert.equal(inReach.length, 3);
  for (const { y } of inReach) await nora.mouse.click(30, y + 20);
  const names = inReach.map(({ name }) => name);
  for (const name of names) await listRow(nora, name).waitFor({ state: 'detached' });
  // Starts at the top, from where all rows can be scrolled to.
  await sam.reload();
  await openShoppingList(sam);
  for (const name of names) {
    await scrollTo(sam, listRow(sam, name));
    await sees(sam, name, true);
  }
});

test('a channel that breaks unnoticed is opened again', async () => {
  const late = await household.person();
  const { promise: isHeard, resolve: hear } = Promise.withResolvers<void>();
  let isDead = false;
  await late.routeWebSocket(/\/ws\/general\//, channel => {
    const isFirst = !isDead;
    const backEnd = channel.connectToServer();
    backEnd.onMessage(message => {
      if (!isFirst || !isDead) channel.send(message);
      hear();
    });
  });
  await signIn(late, 'sam@larderix.example');
  await openShoppingList(late);
  await isHeard;
  isDead = true;
  await write('nora', 'Silence');
  await scrollTo(late, listRow(late, 'Silence'));
});

test('what Sam unticks while Nora is asked whether to delete it stays', async () => {
  for (const name of ['Chalk', 'Ribbon']) {
    await write('nora', name);
    await scrollTo(nora, listRow(nora, name));
    await listRow(nora, name).click();
    await sees(sam, name, true);
  }
  await labelled(nora, 'Shopping list options').click();
  await tap(nora, 'Delete Checked Items');
  await listRow(sam, 'Ribbon').click();
  await sees(nora, 'Ribbon', false);
  await tap(nora, 'Delete');
  await listRow(sam, 'Chalk').waitFor({ state: 'hidden' });
  await sees(sam, 'Ribbon', false);
});

test('“Delete All Items” also deletes what Nora has just written', async () => {
  const field = await writeListItem(nora);
  await field.pressSequentially('Umbrella');
  await field.press('Enter');
  await goBack(nora);
  await labelled(nora, 'Shopping list options').click();
  await tap(nora, 'Delete All Items');
  await tap(nora, 'Delete');
  await nora.getByText('There are no items on your Shopping List').waitFor();
  await sam.getByText('There are no items on your Shopping List').waitFor();
  await allIsSentBefore('Corks');
  assert.equal(await listRow(sam, 'Umbrella').count(), 0);
});

test('several things are written in one go, and an amount keeps the food that completes it', async () => {
  const field = await writeListItem(nora);
  await field.fill('tofu limes bagels');
  await field.press('Enter');
  await field.fill('2 lbs plu');
  await nora.getByRole('button', { name: /^Plums/ }).click();
  await field.fill('3 lbs beets');
  await nora.getByText("Add '3 lbs beets' to Shopping List").click();
  await goBack(nora);
  for (const item of ['Tofu', 'Limes', 'Bagels', 'Plums', 'Beets'])
    await listRow(sam, item).waitFor();
  await nora.getByText('2 pounds').first().waitFor();
});

const KEYBOARD_HEIGHT = 260;

/** What the keyboards of phones do to the page. */
const KEYBOARDS: Record<string, (page: Page, height: number) => Promise<unknown>> = {
  Chromium: (page, height) =>
    page.setViewportSize({ width: phone.width, height: phone.height - height }),
  Safari: (page, height) =>
    page.evaluate(visibleHeight => {
      const value = visibleHeight;
      Object.defineProperty(visualViewport, 'height', { configurable: true, value });
      visualViewport?.dispatchEvent(new Event('resize'));
    }, phone.height - height),
};

for (const [browser, openKeyboard] of Object.entries(KEYBOARDS)) {
  test(`${browser}: everything that somebody needs while typing is above the keyboard`, async () => {
    const typist = await household.memberElsewhere('nora');
    await openTab(typist, 'SHOP');
    const field = await writeListItem(typist);
    const bottomOf = async (text: string) => {
      const place = await shown(typist, text).boundingBox();
      return place ? place.y + place.height : assert.fail(`${text} isn't there`);
    };
    await field.click();
    await openKeyboard(typist, KEYBOARD_HEIGHT);
    await typist.getByRole('tablist').waitFor({ state: 'detached' });
    await field.fill(`${browser} dates`);
    await field.press('Enter');
    await shown(typist, 'UNDO').waitFor();
    await field.pressSequentially('figs');

    const edge = phone.height - KEYBOARD_HEIGHT;
    await until(async () => {
      const bottom = await bottomOf('UNDO');
      return bottom < edge && bottom > edge - 40;
    }, 'The message isn’t directly above the keyboard');
    await typist.getByLabel('Add figs').click();
    await shown(typist, 'Figs was added to your list').waitFor();
    await openKeyboard(typist, 0);
    await typist.getByRole('tablist').waitFor();
    await goBack(typist);
    for (const item of [`${browser} dates`, 'Figs']) await listRow(typist, item).waitFor();
  });
}
