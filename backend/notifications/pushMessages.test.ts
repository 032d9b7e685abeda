import assert from 'node:assert/strict';
import { test } from 'node:test';
import { count, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { change, signIn } from '../core/testing/testing.ts';
import { account, firebase } from '../messages/testingFirebase.ts';
import { at, nora, wantOnly } from './testing.ts';

settings.firebaseAccount = account;

const register = (token: string, registrationToken: string) =>
  change(
    token,
    `fcmDeviceMutation(deviceId: "${registrationToken}", registrationToken: "${registrationToken}") {
      message
    }`,
  );

const tokensReached = () => firebase.received.splice(0).map(({ message }) => message.token);

test('a message reaches the devices on which its user is signed in', async () => {
  wantOnly(nora, { scheduleMealPlanDayOfWeek: 0, scheduleMealPlanHour: 10 });
  await at('2027-03-01T14:59Z');
  const phone = await signIn('Nora');
  await register(phone, 'phone');
  await register(await signIn('Nora'), 'tablet');
  await register(await signIn('Nora'), 'uninstalled');
  await register(await signIn('Sam'), 'sam');

  await at('2027-03-01T15:00Z');
  const [{ message }] = firebase.received;
  assert.equal(message.data.type, 'MEAL_PLANNER_REMINDER');
  assert.deepEqual(tokensReached().sort(), ['phone', 'tablet']);
  assert.equal(count("FROM devices WHERE id = 'uninstalled'"), 0);

  const id = message.data.message_to_user_id;
  await change(phone, `openNotificationMutation(messageToUserId: ${id}) { success }`);
  assert(one('SELECT 1 FROM messages WHERE id = ? AND openedAt NOT NULL', Number(id)));

  await change(phone, 'signOut { success }');
  await at('2027-03-08T14:59Z');
  await at('2027-03-08T15:00Z');
  assert.deepEqual(tokensReached(), ['tablet']);
});
