import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import { count, one, run } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { change, idOf, newGuest, signIn } from '../core/testing/testing.ts';
import { apple } from '../messages/testingApple.ts';
import { firebase } from '../messages/testingFirebase.ts';
import { addConnection, managedConnection, setCredentialsStatus } from '../stores/connections.ts';
import { at, nora, wantOnly } from './testing.ts';

const register = (token: string, registrationToken: string, deviceType = 'Android') =>
  change(
    token,
    `fcmDeviceMutation(deviceId: "${randomUUID()}", registrationToken: "${registrationToken}", deviceType: "${deviceType}") {
      message
    }`,
  );

const tokensReached = () => [
  ...firebase.received.splice(0).map(({ message }) => message.token),
  ...apple.received.splice(0).map(({ token }) => token),
];

test('a message reaches the devices on which its user is signed in', async () => {
  wantOnly(nora, { scheduleMealPlanDayOfWeek: 0, scheduleMealPlanHour: 10 });
  await at('2027-03-01T14:59Z');
  // Sam has once used the same phone, and has removed the application without signing out.
  await register(await signIn('Sam'), 'phone');
  const phone = await signIn('Nora');
  await register(phone, 'phone');
  await register(await signIn('Nora'), 'tablet', 'iPadOS');
  await register(await signIn('Nora'), 'uninstalled');
  await register(await signIn('Sam'), 'sam');

  assert.equal(count("FROM devices WHERE registrationToken = 'phone'"), 1);

  await at('2027-03-01T15:00Z');
  const [{ message }] = firebase.received;
  assert.equal(message.data.type, 'MEAL_PLANNER_REMINDER');
  assert.deepEqual(tokensReached().sort(), ['phone', 'tablet']);
  assert.equal(count("FROM devices WHERE registrationToken = 'uninstalled'"), 0);

  const id = message.data.message_to_user_id;
  await change(phone, `openNotificationMutation(messageToUserId: ${id}) { success }`);
  assert(one('SELECT 1 FROM messages WHERE id = ? AND openedAt NOT NULL', Number(id)));

  await change(phone, 'signOut { success }');
  await at('2027-03-08T14:59Z');
  await at('2027-03-08T15:00Z');
  assert.deepEqual(tokensReached(), ['tablet']);
});

test('without a key for iPhones, their messages are stored in the outbox', async () => {
  settings.appleKey = undefined;
  await at('2027-03-15T13:59Z');
  const [stored] = await at('2027-03-15T14:00Z');
  assert.match(stored, /nora@larderix.example.*MEAL_PLANNER_REMINDER/s);
  assert.equal(count("FROM devices WHERE registrationToken = 'tablet'"), 1);
});

test('a phone that is switched on tomorrow isn’t told what expires “tomorrow”', async () => {
  wantOnly(nora, { expiringPurchases: 1 });
  run(
    `UPDATE purchases SET frozen = 0, status = 'IN_STOCK', expirationDate = '2027-03-18T00:00:00Z'
     WHERE householdId = ?`,
    nora.householdId,
  );
  await register(await signIn('Nora'), 'phone');
  await at('2027-03-17T19:59Z');
  firebase.received.length = 0;
  await at('2027-03-17T20:00Z');
  const eightHours = 8 * 60 * 60;
  const [{ message }] = firebase.received;
  const seconds = Number.parseInt(message.android.ttl, 10);
  assert.ok(seconds <= eightHours && seconds > eightHours - 60, message.android.ttl);
});

test('a store that asks for a sign-in doesn’t replace the message about another one', async () => {
  wantOnly(nora, { newPurchasesEnabled: 1 });
  await at('2027-03-18T15:00Z');
  const [one, other] = ['Target', 'Safeway'].map(name => {
    const storeId = idOf('stores', 'name', name);
    return addConnection(nora, storeId, {});
  });
  firebase.received.length = 0;
  for (const id of [one, other]) {
    setCredentialsStatus(managedConnection(nora, id), 'Invalid');
  }
  await at('2027-03-18T16:01Z');
  const tags = firebase.received.map(({ message }) => message.android.notification.tag);
  assert.equal(new Set(tags).size, 2, tags.join());
});

test('nobody registers thousands of devices, all of which would get each message at once', async () => {
  const guest = await newGuest();
  for (let number = 1; number <= 25; number++) await register(guest, `invented ${number}`);
  assert.equal(count("FROM devices WHERE registrationToken LIKE 'invented %'"), 20);
  assert.equal(count("FROM devices WHERE registrationToken = 'invented 25'"), 1);
});
