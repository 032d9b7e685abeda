import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  asksFor,
  enterName,
  labelled,
  openTab,
  register,
  sendCredentials,
  shown,
  signIn,
  tap,
} from './steps.ts';

const household = await Household.open();

/**
 * Runs in the page. A busy phone hands over a press later than it began, here when the sheet has
 * been prepared that the press opens.
 */
function pressEarlyAndArriveLate() {
  let press: Event[] | undefined;
  const follow = new MutationObserver(() => {
    const button = document.querySelector('[data-testid=getStartedButton]');
    const where = { bubbles: true, cancelable: true, detail: 1 };
    press ??= button
      ? [new PointerEvent('pointerdown', where), new MouseEvent('click', where)]
      : press;
    if (!button || !press || !document.body.textContent.includes('with E-mail')) return;
    follow.disconnect();
    for (const event of press) button.dispatchEvent(event);
  });
  follow.observe(document, { childList: true, subtree: true });
}

test('a press on the welcome screen counts although a busy phone notices it late', async () => {
  const sam = await household.person();
  await sam.addInitScript(pressEarlyAndArriveLate);
  await sam.reload();
  await shown(sam, 'Sign up with E-mail').waitFor();
});

test('presses on the welcome screen work before the application has loaded', async () => {
  const nora = await household.person();
  const { promise: arrives, resolve: arrive } = Promise.withResolvers<void>();
  // Only these two files draw the first screen.
  await nora.route(/\/js\/web\/(?!index|__expo)/, async route => {
    await arrives;
    await route.continue();
  });
  await nora.reload({ waitUntil: 'commit' });
  await tap(nora, 'Log In');
  await shown(nora, 'Welcome Back').waitFor();
  await tap(nora, 'Login with E-mail');
  await nora.locator('[aria-busy=true]').waitFor();
  arrive();
  await labelled(nora, 'EMAIL').waitFor();
});

test('the welcome screen doesn’t move when its fonts arrive', async () => {
  const nora = await household.person();
  const { promise: arrive, resolve: release } = Promise.withResolvers<void>();
  await nora.route(/\.ttf/, async route => {
    await arrive;
    await route.continue();
  });
  await nora.reload({ waitUntil: 'commit' });
  const place = async () => (await nora.getByTestId('getStartedButton').boundingBox())?.y;
  const before = await place();
  release();
  await nora.evaluate(() => document.fonts.ready);
  assert.equal(await place(), before);
});

test('a forgotten password is replaced with the code from the mail', async () => {
  const sam = await household.person();
  await signIn(sam, 'sam@larderix.example', 'forgotten');
  await sam.getByText('WRONG PASSWORD').waitFor();

  await sam.getByText('Forgot password?').click();
  await sam.getByLabel('EMAIL').filter({ visible: true }).fill('sam@larderix.example');
  await sam.getByText('Send recovery e-mail').click();
  await sam.getByText('Enter 6-digit code').waitFor();
  const mails: string[] = await household.pull('outbox');
  const code = mails.join('\n').match(/\b\d{6}\b/)?.[0];
  assert(code, 'no mail with a code was sent');
  await sam.getByLabel('RESET CODE').fill(code);
  await sam.keyboard.press('Enter');

  await sam.getByLabel('NEW PASSWORD', { exact: true }).fill('fresh bread');
  await sam.getByLabel('CONFIRM NEW PASSWORD').fill('fresh bread');
  await sam.getByText('Submit').last().click();
  await sam.getByText('The password has been reset').waitFor();
  await sendCredentials(sam, 'sam@larderix.example', 'fresh bread');
  await sam.getByText('PANTRY', { exact: true }).waitFor();
  await sam.reload();
  await sam.getByText('PANTRY', { exact: true }).waitFor();
});

test('who registers is signed in, and the address is theirs', async () => {
  const wanda = await household.person();
  await register(wanda, 'wanda@larderix.example');
  await enterName(wanda, 'Wanda', 'Fig');
  await wanda.getByTestId('welcome').waitFor({ state: 'detached' });

  const other = await household.person();
  await register(other, 'wanda@larderix.example');
  await other.getByText('THAT E-MAIL IS ALREADY REGISTERED').waitFor();
});

test('a guest registers on the way to the profile', async () => {
  const gil = await household.person();
  // No screen creates guests, so the test replaces the token in another user's sign-in by that of
  // the seeded guest.
  const token = await household.pull('token', { user: 'guest' });
  await gil.route('**/graphql', async route => {
    if (!asksFor('loginUser', route.request())) return route.continue();
    const answer = await (await route.fetch()).json();
    answer.data.loginUser.user.token = token;
    await route.fulfill({ json: answer });
  });
  await signIn(gil, 'grace@larderix.example');
  const offer = gil.getByText('Join Larderix For Free');
  await offer.waitFor();
  await gil.keyboard.press('Escape');
  await offer.waitFor({ state: 'detached' });

  await openTab(gil, 'PROFILE');
  await tap(gil, 'Sign up with E-mail');
  await sendCredentials(gil, 'gil@larderix.example', 'fig jam');
  await enterName(gil, 'Gil', 'Sorrel');
  await openTab(gil, 'PROFILE');
  await gil.getByText('Gil Sorrel').waitFor();
});
