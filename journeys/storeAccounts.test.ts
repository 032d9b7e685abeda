/*
 * Runs browser journeys in which members of one household connect, change and unlink their
 * accounts at two shops. The tests share one household, and the first three also share Nora's
 * page, so they have to run in the order written: the second starts on the settings screen where
 * the first left her, the third on the list of stores. The last test works at the other shop with
 * pages of its own. Most checks wait for a text to appear, so a missing text ends in a timeout
 * rather than in a failed assertion.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  allAnswered,
  chooseNearestBranch,
  goBack,
  labelled,
  openTab,
  shown,
  signInAtShop,
  tap,
} from './steps.ts';

// Nora has connected her account at Kroger. Sam lives with her.
const household = await Household.open();
const [nora, sam] = await Promise.all([household.member('nora'), household.member('sam')]);

async function openStores(page: Page) {
  await openTab(page, 'PROFILE');
  await tap(page, 'Stores');
}

/**
 * The account text becomes part of the pattern unescaped. Left out, the pattern fits a button of
 * this shop for whatever account, which works only while there is one, because a Playwright click
 * refuses a locator that matches several elements.
 */
const openKroger = (page: Page, account = '') =>
  page.getByRole('button', { name: new RegExp(`^Kroger.*${account}`) }).click();

/**
 * Has to start on the connection settings. It ends where the shop's sign-in can begin, so both
 * callers go on with signInAtShop.
 */
async function openUpdate(page: Page) {
  await tap(page, 'Update Account Details');
  await tap(page, 'Remember on this phone');
  await tap(page, 'OK');
}

test('Sam sees whose account it is, and connects his own beside it', async () => {
  await openStores(sam);
  await openKroger(sam);
  await shown(sam, 'Nora’s account').waitFor();
  await labelled(sam, 'Connection settings').click();
  await shown(sam, 'nora.whitfield@larderix.example').waitFor();
  // count() doesn't wait. The address awaited just before shows that the settings are drawn, so
  // that zero doesn't merely mean "too early".
  assert.equal(await sam.getByText('Update Account Details').count(), 0);

  await tap(sam, 'Connect your own account');
  await tap(sam, 'Remember on this phone');
  await signInAtShop(sam, 'sam@larderix.example');
  await chooseNearestBranch(sam);
  await shown(sam, 'Kroger Connected!').waitFor();

  // There are two accounts at this shop now, so Nora's has to be named. Her address must still be
  // there, unchanged by what Sam connected.
  await openStores(nora);
  await openKroger(nora, 'Nora Whitfield’s account');
  await labelled(nora, 'Connection settings').click();
  await shown(nora, 'nora.whitfield@larderix.example').waitFor();
});

test('Nora signs in to another account, and each press on Back is one step', async () => {
  await openUpdate(nora);
  await signInAtShop(nora, 'nora@larderix.example');
  await nora.frameLocator('iframe').getByText('Your account').waitFor();
  // Pages visited inside a frame can add steps to the browser's history. One press must
  // nevertheless lead from the shop back to the settings. This abandons the update, so it is done
  // again below, up to "Done".
  await nora.goBack();
  await shown(nora, 'Kroger Settings').waitFor();

  await openUpdate(nora);
  await signInAtShop(nora, 'nora@larderix.example');
  await nora.frameLocator('iframe').getByText('Your account').waitFor();
  await tap(nora, 'Done');
  await shown(nora, 'Kroger credentials updated').waitFor();
  assert.equal(await nora.getByText('nora.whitfield@larderix.example').count(), 0);

  // The import opens further pages of the store, which nobody sees.
  await nora.locator('iframe').waitFor({ state: 'attached' });
  // Waiting for "detached" alone would succeed at once if the frame had not been attached yet.
  await nora.locator('iframe').waitFor({ state: 'detached' });
  await nora.goBack();
  await labelled(nora, 'Connection settings').waitFor();
  await nora.goBack();
  await shown(nora, 'Preferred Store').waitFor();
});

test('Sam reads that Nora’s purchases stop when she unlinks her only device', async () => {
  // This page stays open on Nora's account while she unlinks it. Nothing reloads it, so the new
  // state has to reach it by itself.
  const later = await household.member('sam');
  await openStores(later);
  await openKroger(later, 'Nora Whitfield’s account');
  await shown(later, 'Connected').waitFor();
  assert.equal(await later.getByLabel('Connection settings').count(), 0);

  await openKroger(nora, 'Nora Whitfield’s account');
  await labelled(nora, 'Connection settings').click();
  await tap(nora, 'Delete store connection');
  await tap(nora, 'Unlink for Current Device Only');
  await tap(nora, 'Unlink it');
  await shown(later, 'Device Not Connected').waitFor();
  await shown(
    later,
    'Nora’s account. New purchases will arrive when Nora has signed in again.',
  ).waitFor();
  await goBack(later);
  await allAnswered(later);
  // Sam's own connection must have outlasted the unlinking of Nora's.
  await openKroger(later, 'Sam Whitfield’s account');
  await shown(later, 'Connected').waitFor();
});

/** Costco knows its customers by a token, which the application reads in its pages. */
const orderRequestFrom = (page: Page, account: string) =>
  page.waitForRequest(request => {
    // The token's parts are separated by dots, and the second one holds the readable content in
    // base64url. A request without the header gives an empty content, which doesn't include the
    // account, so the wait goes on.
    const [, content = ''] = (request.headers()['costco-x-authorization'] ?? '').split('.');
    return Buffer.from(content, 'base64url').toString().includes(account);
  });

test('Nora changes her account at Costco, and its orders are read from then on', async () => {
  const page = await household.member('nora');
  await openStores(page);
  await page.getByRole('button', { name: /^Costco/ }).click();
  await signInAtShop(page, 'nora@larderix.example');
  await chooseNearestBranch(page);
  await shown(page, 'Costco Connected!').waitFor();

  const later = await household.member('nora');
  await openStores(later);
  await later.getByRole('button', { name: /^Costco/ }).click();
  await labelled(later, 'Connection settings').click();
  await tap(later, 'Update Account Details');
  await tap(later, 'OK');
  await signInAtShop(later, 'whitfields@larderix.example');
  await later.frameLocator('iframe').getByText('You are signed in.').waitFor();
  // The wait begins before the tap and is awaited after it, since waitForRequest sees only
  // requests that are sent from then on.
  const reading = orderRequestFrom(later, 'whitfields@larderix.example');
  await tap(later, 'Done');
  await reading;
  await shown(later, 'Costco credentials updated').waitFor();
});
