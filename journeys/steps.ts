import type { Page } from 'playwright-core';

/** What says `text` on the uppermost screen that does; screens below it stay in the page. */
export const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true }).last();

export const tap = (page: Page, text: string) => shown(page, text).click();

export const goBack = (page: Page) =>
  page.getByLabel('Back').filter({ visible: true }).last().click();

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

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

export async function signOut(page: Page) {
  await openSettings(page, 'Account');
  await tap(page, 'Logout');
  await page.getByTestId('getStartedButton').waitFor();
}
