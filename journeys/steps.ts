import assert from 'node:assert/strict';
import type { Locator, Page, Request } from 'playwright-core';

/** The uppermost of those that are shown; screens below the open one stay in the page. */
const uppermost = (found: Locator) => found.filter({ visible: true }).last();

export const shown = (page: Page, text: string) => uppermost(page.getByText(text, { exact: true }));

export const labelled = (page: Page, label: string) =>
  uppermost(page.getByLabel(label, { exact: true }));

export const tap = (page: Page, text: string) => shown(page, text).click();

/** A loaded page begins with a picture of the last one, which can't do all that a page does. */
export const pictureGone = (page: Page) => page.locator('#lastPage').waitFor({ state: 'detached' });

/** A category in the pantry's list; its button reads out how much is in it. */
export const categoryRow = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}( \\d+ ITEMS?)?$`) });

/** One product in a list of the pantry, with its buttons. */
export const purchaseRow = (page: Page, name: string) =>
  page
    .locator('div')
    .filter({ hasText: new RegExp(`${name}.*REMOVE`) })
    .last();

export const goBack = (page: Page) => labelled(page, 'Back').click();

/** Turns the wheel until `found` is there: a long list draws only what is near. */
export async function scrollTo(page: Page, found: Locator) {
  await page.mouse.move(180, 400);
  for (let turns = 0; turns < 30 && !(await found.count()); turns++) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(150);
  }
  await found.waitFor();
}

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** A row of the shopping list, also where a sheet shows it. */
export const listRow = (page: Page, name: string) =>
  uppermost(page.getByRole('checkbox', { name, exact: true }));

export async function openShoppingList(page: Page) {
  await openTab(page, 'SHOP');
  await listRow(page, 'Whole milk').waitFor();
  return page;
}

/** Finds it among all recipes. */
export async function openRecipe(page: Page, title: string) {
  await openTab(page, 'COOK');
  await page.getByPlaceholder('Search all recipes').filter({ visible: true }).fill(title);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: title, exact: true }).first().click();
  await page.getByRole('tab', { name: 'Directions' }).waitFor();
}

export async function openSettings(page: Page, part: string) {
  await openTab(page, 'PROFILE');
  await page.getByLabel('Settings').click();
  await tap(page, part);
}

/** In the form for signing in or for registering. */
export async function sendCredentials(page: Page, email: string, password: string) {
  await page.getByLabel('EMAIL').filter({ visible: true }).fill(email);
  await page.getByLabel('PASSWORD', { exact: true }).filter({ visible: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** From the first screen; the password is the one of all seeded people. */
export async function signIn(page: Page, email: string, password = 'larder123') {
  await tap(page, 'Log In');
  await tap(page, 'Login with E-mail');
  await sendCredentials(page, email, password);
}

export async function register(page: Page, email: string) {
  await page.getByTestId('getStartedButton').click();
  await tap(page, 'Sign up with E-mail');
  await sendCredentials(page, email, 'fig jam');
}

/** The second half of the registration. */
export async function enterName(page: Page, firstName: string, lastName: string) {
  await page.getByLabel('FIRST NAME').fill(firstName);
  await page.getByLabel('LAST NAME').fill(lastName);
  await page.keyboard.press('Enter');
}

export async function signOut(page: Page) {
  await openSettings(page, 'Account');
  await tap(page, 'Logout');
  await page.getByTestId('getStartedButton').waitFor();
}

/** A household is asked first when food has expired and nobody has taken any out for days. */
export async function leavePantryAsItIs(page: Page) {
  await tap(page, 'Done updating my pantry');
  await tap(page, 'Continue Without Updating');
}

export const asksFor = (operation: string, request: Request) =>
  request.url().endsWith('/graphql') && request.postDataJSON()?.operationName === operation;

/** Resolves with the next answer: what was sent is stored then. */
export const answerTo = (page: Page, operation: string) =>
  page.waitForResponse(answer => asksFor(operation, answer.request()));

const QUIET_MS = 500;

/** Resolves when nothing has been sent or answered for a while. */
export async function allAnswered(page: Page) {
  let lastHeard = Date.now();
  const hear = () => {
    lastHeard = Date.now();
  };
  page.on('request', hear).on('response', hear);
  while (Date.now() - lastHeard < QUIET_MS) await page.waitForTimeout(QUIET_MS / 5);
  page.off('request', hear).off('response', hear);
}

export async function until(isTrue: () => Promise<boolean>, what: string) {
  for (let tries = 0; tries < 50; tries++) {
    if (await isTrue()) return;
    await new Promise(later => setTimeout(later, 100));
  }
  assert.fail(what);
}
