import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  allAnswered,
  answerTo,
  goBack,
  holdAnswer,
  labelled,
  openSettings,
  openShoppingList,
  openTab,
  readStorage,
  signIn,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

test('Nora makes the application hers, and leaves', async () => {
  const nora = await household.person();
  await signIn(nora, 'nora@larderix.example');
  await openShoppingList(nora);
  await openTab(nora, 'PROFILE');

  await nora.getByLabel('Edit Profile').click();
  await nora.getByLabel('FIRST NAME').fill('Eleonora');
  await tap(nora, 'Done');
  await nora.getByText('Eleonora Whitfield').waitFor();

  await nora.getByLabel('Settings').click();
  await tap(nora, 'Preferences');
  await tap(nora, 'Unit System');
  await tap(nora, 'Metric');
  await openTab(nora, 'SHOP');
  await labelled(nora, 'Change Maple syrup, 60 milliliters').waitFor();
  await openTab(nora, 'PROFILE');
  await tap(nora, 'Max Substitution Level');
  await tap(nora, 'Set max level to Exact Match');
  await nora.getByText('Substitutions are turned off').waitFor();
  await goBack(nora);
  await nora.getByText('Exact Matches', { exact: true }).waitFor();

  await tap(nora, 'Diets, Allergens & Dislikes');
  const allergenSaved = answerTo(nora, 'questionAnswerMutation');
  await tap(nora, 'NO PEANUTS');
  await allergenSaved;
  await goBack(nora);

  await tap(nora, 'Notifications');
  await tap(nora, 'Shopping Reminder');
  await nora.getByLabel('Enabled').click();
  await tap(nora, 'Enabled');
  await tap(nora, 'Sunday');
  await tap(nora, 'Confirm');
  await goBack(nora);
  await nora.getByText('SUNDAY 10:00 AM').waitFor();

  await nora.reload();
  await openTab(nora, 'PROFILE');
  await nora.getByText('Eleonora Whitfield').waitFor();
  await nora.getByLabel('Settings').click();
  await tap(nora, 'Preferences');
  await nora.getByText('Metric', { exact: true }).waitFor();
  await nora.getByText('Exact Matches', { exact: true }).waitFor();
  await tap(nora, 'Diets, Allergens & Dislikes');
  await nora.getByRole('checkbox', { name: 'NO PEANUTS', checked: true }).waitFor();
  await goBack(nora);
  await goBack(nora);

  await tap(nora, 'Account');
  await tap(nora, 'Delete Account');
  await tap(nora, 'Yes, delete it.');
  await nora.getByPlaceholder('delete').fill('Delete');
  await nora.keyboard.press('Enter');
  await nora.getByTestId('getStartedButton').waitFor();

  await signIn(nora, 'nora@larderix.example');
  await nora.getByText('THAT E-MAIL IS NOT REGISTERED TO AN ACCOUNT').waitFor();
  assert.equal(await nora.getByRole('tab').count(), 0);
});

test('a late answer doesn’t bring back Sam’s former name', async () => {
  const sam = await household.member('sam');
  await openTab(sam, 'PROFILE');
  await sam.getByText('Sam Whitfield').waitFor();
  await until(async () => /Whitfield/.test(await readStorage(sam)), 'nothing is stored');

  const { isRead, arrive } = await holdAnswer(sam, 'User');
  await sam.reload();
  await isRead;
  await openTab(sam, 'PROFILE');
  await sam.getByLabel('Edit Profile').click();
  await sam.getByLabel('FIRST NAME').fill('Samuel');
  await tap(sam, 'Done');
  await sam.getByText('Samuel Whitfield').waitFor();
  arrive();
  await allAnswered(sam);
  await sam.getByText('Samuel Whitfield').waitFor();
});

test('Sam is told what expires, opens it from the mail, and ends these mails', async () => {
  const sam = await household.member('sam');
  await openSettings(sam, 'Preferences');
  await tap(sam, 'Notifications');
  const saved = answerTo(sam, 'updateNotificationPreferencesMutation');
  await sam.getByRole('switch', { name: 'Expiring Purchases, E-mails' }).click();
  await saved;

  await household.pull('pass-time', { hours: 24 });
  const mails: string[] = await household.pull('outbox');
  const mail = mails.find(text => /^To: sam@.*\nSubject: \d+ things? expires? tomorrow/.test(text));
  const [, product] = mail?.match(/Expires tomorrow\n(http.*)/) ?? assert.fail(mails.join('\n'));
  const [, ending] = mail?.match(/To stop these mails:\n(http.*)/) ?? assert.fail(mail);

  const reader = await sam.context().newPage();
  await reader.goto(product);
  await reader.getByText(/^(ADD TO|REMOVE FROM) LIST$/).waitFor();
  await reader.goto(ending);
  await reader.getByRole('button', { name: 'Stop these mails' }).click();
  await reader.getByText('These mails have ended').waitFor();
  const ended = { name: 'Expiring Purchases, E-mails', checked: false };
  await sam.getByRole('switch', ended).waitFor();
});
