import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, OTHER_MACHINE } from './household.ts';
import {
  allAnswered,
  answerTo,
  asksFor,
  categoryRow,
  goBack,
  listRow,
  openSettings,
  openShoppingList,
  openTab,
  placeAtRest,
  purchaseRow,
  readStorage,
  shown,
  signIn,
  signOut,
  tap,
  until,
  writeListItem,
} from './steps.ts';

const household = await Household.open();

const SHELF = 'Fruits & Vegetables';

test('Sam sees what Nora takes out, also after the back end was away', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  // The tab tells how much there is to buy before anybody has opened it.
  await nora.getByRole('tab', { name: /^\d+ SHOP$/ }).waitFor();
  const items = categoryRow(sam, SHELF).getByText(/^\d+ ITEMS$/);
  const before = Number.parseInt(await items.innerText(), 10);
  const samMisses = (count: number) =>
    categoryRow(sam, SHELF).getByText(`${before - count} ITEMS`, { exact: true });
  const takeOneOut = async () => {
    const saved = answerTo(nora, 'updatePurchaseMutation');
    await nora.getByRole('button', { name: 'REMOVE' }).first().click();
    await saved;
  };

  await tap(nora, SHELF);
  await takeOneOut();
  await samMisses(1).waitFor();

  await household.stopBackEnd();
  await household.startBackEnd();
  // If Sam's browser hasn't connected again yet, it receives the change afterwards.
  await takeOneOut();
  await samMisses(2).waitFor();
  await takeOneOut();
  await samMisses(3).waitFor();

  // The change is still waiting for its "Undo" when Nora closes the page.
  await nora.getByRole('button', { name: 'REMOVE' }).first().click();
  await nora.close();
  await samMisses(4).waitFor();
});

test('signing out removes everything from the browser, and the password is only sent to the sign-in', async () => {
  const password = 'larder123';
  const nora = await household.person();
  const toldPassword: string[] = [];
  const tokens = new Set<string>();
  nora.on('request', request => {
    const body = request.postData();
    if (`${request.url()} ${body}`.includes(password)) {
      toldPassword.push(JSON.parse(body ?? '{}').operationName);
    }
    const { authorization } = request.headers();
    if (authorization) tokens.add(authorization.replace('Bearer ', ''));
  });
  const expectNoSecrets = (stored: string) => {
    for (const secret of [password, ...tokens]) assert(!stored.includes(secret), stored);
  };

  const otherTab = await nora.context().newPage();
  await otherTab.goto(household.address);
  // Browsers slow animations down on pages in the background.
  await nora.bringToFront();
  await signIn(nora, 'nora@larderix.example', password);
  await nora.getByText('Expiring Soon').waitFor();
  await otherTab.getByText('Expiring Soon').waitFor();
  await until(async () => /Whitfield/.test(await readStorage(nora)), 'nothing is stored');
  await nora.reload();
  await nora.getByText('Expiring Soon').waitFor();
  const whileSignedIn = await readStorage(nora);
  assert.match(whileSignedIn, /Whitfield/);
  assert.match(whileSignedIn, /AUTH_TOKEN/);
  assert(tokens.size > 0);
  expectNoSecrets(whileSignedIn);

  await signOut(nora);
  await otherTab.getByTestId('getStartedButton').waitFor();
  await otherTab.close();
  await nora.reload();
  await nora.getByTestId('getStartedButton').waitFor();
  const afterwards = await readStorage(nora);
  assert.doesNotMatch(afterwards, /AUTH_TOKEN|Nora|Whitfield|(User|Household|Purchase)Node/);
  expectNoSecrets(afterwards);
  assert.deepEqual(toldPassword, ['loginUser']);
});

test('a session that was ended on another device leads to the first screen, with a message', async () => {
  const grace = await household.member('grace');
  await grace.getByRole('tab', { name: 'PANTRY' }).waitFor();
  await household.pull('expire', { user: 'grace@larderix.example' });
  await grace.getByText('Your session has expired').waitFor();
  await tap(grace, 'OK');
  await grace.getByTestId('getStartedButton').click();
});

test('what Nora adds just before she signs out on a line that hangs reaches her list, and not that of the next user', async () => {
  let page = await household.memberElsewhere('nora');
  const browser = page.context();
  await openShoppingList(page);
  await allAnswered(page);
  await browser.route('**/graphql', () => {});
  const field = await writeListItem(page);
  await field.fill('Fig mustard');
  await field.press('Enter');
  await goBack(page);
  await openSettings(page, 'Account');
  await tap(page, 'Logout');
  await page.close();

  await browser.unroute('**/graphql');
  page = await browser.newPage();
  await page.goto(household.address);
  await signIn(page, 'grace@larderix.example');
  await openTab(page, 'SHOP');
  await page.getByText('Shopping List').first().waitFor();
  // Signing out would have to close what opens after a sign-in: the question about expired food.
  await household.pull('expire', { user: 'grace@larderix.example' });
  await page.reload();
  await tap(page, 'OK');
  const titlesOf = async (firstName: string) => {
    const { shoppingList } = await household.ask<{
      shoppingList: { shoppinglistitemSet: { edges: { node: { title: string } }[] } };
    }>(firstName, '{ shoppingList { shoppinglistitemSet { edges { node { title } } } } }');
    return shoppingList.shoppinglistitemSet.edges.map(({ node }) => node.title);
  };
  assert(!(await titlesOf('grace')).includes('Fig mustard'));
  await signIn(page, 'nora@larderix.example');
  await until(async () => (await titlesOf('sam')).includes('Fig mustard'), 'the item is lost');
});

test('after yesterday’s copy was restored, Nora and Sam see each other’s changes, and nothing else', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  const add = async (page: Page, title: string) => {
    const field = await writeListItem(page);
    await field.fill(title);
    await field.press('Enter');
    await goBack(page);
  };
  await openShoppingList(nora);
  await openShoppingList(sam);
  const restore = await household.backUp();
  await add(nora, 'Lost lentils');
  await listRow(sam, 'Lost lentils').waitFor();

  await restore();
  await listRow(sam, 'Lost lentils').waitFor({ state: 'detached' });
  await add(nora, 'New noodles');
  await listRow(sam, 'New noodles').waitFor();
  await add(sam, 'Ripe radishes');
  await listRow(nora, 'Ripe radishes').waitFor();
  assert.equal(await listRow(nora, 'Lost lentils').count(), 0);
});

test('an item ticked offline is saved after the next sign-in, even if the session expired meanwhile', async () => {
  const nora = await openShoppingList(await household.memberElsewhere('nora'));
  await nora.context().setOffline(true);
  await listRow(nora, 'Whole milk').click();
  await nora.getByText(/^No connection\./).waitFor();
  await household.pull('expire', { user: 'nora@larderix.example' });
  await nora.context().setOffline(false);
  await nora.getByText('Your session has expired').waitFor();
  await tap(nora, 'OK');
  const saved = answerTo(nora, 'checkUncheckShoppingListItemsMutation');
  await signIn(nora, 'nora@larderix.example');
  await saved;
});

test('food used up without a connection leaves the pantry later, even after a restart', async () => {
  const nora = await household.memberElsewhere('nora');
  await categoryRow(nora, 'Dairy').click();
  await shown(nora, '7 ITEMS').waitFor();
  await nora.route('**/graphql', request => request.abort());
  await purchaseRow(nora, 'Whole Milk').getByText('REMOVE').click();
  await nora.getByText(/^No connection\./).waitFor();
  await nora.reload();
  const milk = nora.getByLabel(/^Whole Milk/);
  await categoryRow(nora, 'Dairy').waitFor();
  await until(async () => (await milk.count()) === 0, 'the milk is back');
  await nora.unroute('**/graphql');
  await answerTo(nora, 'updatePurchaseMutation');
  await categoryRow(nora, 'Dairy').getByText('6 ITEMS', { exact: true }).waitFor();
});

test('a user can play a game until the back end answers', async () => {
  const grace = await household.person();
  await grace.route('**/graphql', route =>
    asksFor('User', route.request()) ? route.abort() : route.continue(),
  );
  await signIn(grace, 'grace@larderix.example');
  const placeOfLogOut = () => placeAtRest(shown(grace, 'Log out'));
  const before = await placeOfLogOut();
  await tap(grace, 'Try again');
  await shown(grace, 'Play').waitFor();
  // Otherwise, whoever taps "Try again" twice would sign out.
  assert.deepEqual(await placeOfLogOut(), before);
  await tap(grace, 'Play');
  await grace.getByTestId('field').click();
  await grace.getByText('GAME OVER').waitFor();
  await goBack(grace);
  // The application also tries again by itself.
  await grace.unrouteAll();
  await grace.getByRole('tab', { name: 'PANTRY' }).waitFor();
});

test('Nora stays signed in although the browser offers no encryption', async () => {
  const nora = await household.person();
  await nora.goto(household.address.replace('localhost', OTHER_MACHINE));
  await signIn(nora, 'nora@larderix.example');
  await tap(nora, SHELF);
  await nora.getByRole('button', { name: 'REMOVE' }).first().waitFor();
  await nora.reload();
  await nora.getByText('Expiring Soon').waitFor();
  await openShoppingList(nora);
  await listRow(nora, 'Buttermilk').click();
  await nora.getByRole('checkbox', { name: 'Buttermilk', checked: true }).waitFor();
});

test('Nora can sign in although the browser forbids sites to store data', async () => {
  const nora = await household.person();
  await nora.addInitScript(() => {
    const forbid = {
      get: () => {
        throw new DOMException('Access is denied', 'SecurityError');
      },
    };
    Object.defineProperties(window, { localStorage: forbid, indexedDB: forbid });
  });
  await nora.reload();
  await signIn(nora, 'nora@larderix.example');
  await nora.getByText('Expiring Soon').waitFor();
});

test('a new password ends the session on other devices, but not on this one', async () => {
  const here = await household.member('sam');
  const elsewhere = await household.memberElsewhere('sam');
  // It shows the pantry, and nobody presses anything there.
  await allAnswered(elsewhere);
  await openTab(here, 'PROFILE');
  await here.getByLabel('Edit Profile').click();
  await tap(here, '********');
  await here.getByLabel('CURRENT PASSWORD').fill('larder123');
  await here.getByLabel('NEW PASSWORD', { exact: true }).fill('quince jelly');
  await here.getByLabel('REPEAT NEW PASSWORD').fill('quince jelly');
  await tap(here, 'Change password');

  await elsewhere.getByTestId('getStartedButton').waitFor();
  await here.reload();
  await openTab(here, 'PROFILE');
  await here.getByText('Sam Whitfield').waitFor();
});
