import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from '../household.ts';
import { newPhone, openTabs, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();
const phone = await newPhone(household, 'ios');

/** An opened message. On iPhones, all messages of one type have the same identifier. */
const message = (id: string) => ({
  notification: {
    request: {
      identifier: 'EXPIRATION_REMINDER',
      content: { data: null },
      trigger: {
        type: 'push',
        payload: { type: 'EXPIRATION_REMINDER', productId: '1', message_to_user_id: id },
      },
    },
  },
});

test('Nora signs in on an iPhone and opens each tab', async () => {
  phone.open();
  await signIn(phone, 'nora@larderix.example');
  await openTabs(phone);
});

test('the screen reader begins with the title of a new screen, but stays on a tab', async () => {
  phone.focusedTexts.length = 0;
  await phone.press('PROFILE');
  await phone.press('Settings');
  await phone.until(
    () => phone.focusedTexts.length > 0,
    () => 'The screen reader was not moved',
  );
  assert.deepEqual(phone.focusedTexts, ['Settings']);
});

test('a message opens its screen, and so does the next one of its type', async () => {
  for (const id of ['1', '2']) {
    phone.end();
    phone.open({ notification: message(id) });
    await phone.see('Nutrition');
  }
});

type Call = (...values: unknown[]) => Promise<unknown>;

for (const [name, values, asked] of [
  ['shareText', ['Pie'], 'ActionSheetManager.showShareActionSheetWithOptions'],
  ['triggerHapticFeedback', [], 'ExpoHaptics.impactAsync'],
  ['openApplicationSettings', [], 'LinkingManager.openSettings'],
  ['printPage', ['<p>'], 'ExpoPrint.print'],
] as const) {
  test(`${name} asks the iPhone`, async () => {
    phone.own<Call>(name)(...values);
    await phone.until(
      () => phone.calls.includes(asked),
      () => `${asked} is not among ${phone.calls.join(', ')}`,
    );
  });
}

test('a dialog answers with the pressed button', async () => {
  const answer = phone.own<Call>('alert')('Delete?', '', [{ text: 'Yes' }]);
  phone.dialogs[0]();
  assert.equal(await answer, 'Yes');
});
