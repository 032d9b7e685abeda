import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, change, newGuest } from '../core/testing/testing.ts';
import { keptInOutbox } from '../messages/outboxFolder.ts';
import { userByEmail } from './accounts.ts';

// Somebody enters the address of another person, and waits until its owner asks for a password.

type Outcome = { ok: boolean; message: string | null };

async function mailedCode(email: string) {
  const { ok } = await change<Outcome>(
    null,
    `resetPasswordRequest(input: { email: "${email}" }) { ok message }`,
  );
  assert(ok);
  return (
    keptInOutbox()
      .at(-1)
      ?.match(/\b\d{6}\b/)?.[0] ?? ''
  );
}

const reset = (email: string, code: string, password = 'the owner’s') =>
  change<Outcome>(
    null,
    `resetPassword(input: { email: "${email}", resetCode: "${code}", password: "${password}" }) { ok message }`,
  );

const logIn = (email: string, password = 'the owner’s') =>
  change<Outcome & { user: { token: string } | null }>(
    null,
    `loginUser(input: { email: "${email}", password: "${password}" }) { ok message user { token } }`,
  );

const updateUser = (token: string, input: string) =>
  ask<{ updateUser: Outcome }>(
    token,
    `mutation { updateUser(input: { ${input} }) { ok message } }`,
  );

type SocialSignIn = {
  message: string | null;
  token: string | null;
  user: { email: string } | null;
};

const withFacebook = (person: string) =>
  change<SocialSignIn>(
    null,
    `facebookLogin(accessToken: "test-token-${person}") { message token user { email } }`,
  );

const withApple = () =>
  change<SocialSignIn>(
    null,
    'appleLogin(userId: "1", identityToken: "test-token-basil") { message token user { email } }',
  );

const isSignedIn = async (token: string) => !(await ask(token, '{ me { id } }')).errors;

const household = async (token: string) =>
  (
    await ask<{ me: { household: { id: string; inviteCode: string } } }>(
      token,
      '{ me { household { id inviteCode } } }',
    )
  ).data.me.household;

test('who resets the password of their address is alone in its account', async () => {
  // Facebook doesn't say whether the address in a profile is its owner's.
  const email = 'olive@larderix.example';
  const thief = (await withFacebook('olive')).token ?? assert.fail();
  const known = await household(thief);
  assert.equal((await reset(email, await mailedCode(email))).ok, true);

  assert.equal(await isSignedIn(thief), false);
  assert.equal((await withFacebook('olive')).user, null);
  const guest = await newGuest();
  await change(guest, `addUserToHouseholdMutation(householdId: ${known.id}) { message }`);
  const { ok } = await change<Outcome>(
    guest,
    `checkHouseholdInviteCodeMutation(inviteCode: "${known.inviteCode}") { ok message }`,
  );
  assert.equal(ok, false, 'the thief could join the household');
  const owner = (await logIn(email)).user?.token ?? assert.fail();
  assert.notEqual((await household(guest)).id, (await household(owner)).id);
});

test('who takes over an account hears that others share its household, but only once', async () => {
  const email = 'shared@home.example';
  const [thief, accomplice] = [await newGuest(), await newGuest()];
  await updateUser(thief, `email: "${email}"`);
  const { id } = await household(thief);
  await change(accomplice, `addUserToHouseholdMutation(householdId: ${id}) { message }`);
  const warnings = () =>
    keptInOutbox().filter(mail => mail.includes(email) && mail.includes('leave the household'));
  await reset(email, await mailedCode(email));
  assert.equal(warnings().length, 1);
  await reset(email, await mailedCode(email), 'another one');
  assert.equal(warnings().length, 1);
});

test('a second reset, and one after Apple has checked the address, keep the other ways to sign in', async () => {
  const { email } = (await withApple()).user ?? assert.fail();
  await reset(email, await mailedCode(email));
  assert.equal((await withApple()).user?.email, email);
  assert.equal((await logIn(email)).ok, true);

  const olive = 'olive@larderix.example';
  await reset(olive, await mailedCode(olive));
  const token = (await logIn(olive)).user?.token ?? assert.fail();
  const before = await household(token);
  await reset(olive, await mailedCode(olive), 'another one');
  const again = (await logIn(olive, 'another one')).user?.token ?? assert.fail();
  assert.deepEqual(await household(again), before, 'an invitation that was sent since stays good');
});

test('a password that the thief is just changing doesn’t replace the owner’s', async () => {
  const email = 'stolen@home.example';
  const thief = await newGuest();
  await updateUser(thief, `email: "${email}", password: "thief 0", isRegistered: true`);
  const code = await mailedCode(email);
  const changes = (async () => {
    for (let turn = 0; await isSignedIn(thief); turn++) {
      await updateUser(thief, `password: "thief ${turn + 1}", currentPassword: "thief ${turn}"`);
    }
  })();
  assert.equal((await reset(email, code)).ok, true);
  await changes;
  assert.equal((await logIn(email)).ok, true);
});

test('a code proves no other address than the one to which it was sent', async () => {
  const thief = await newGuest();
  await updateUser(thief, 'email: "thief@a.example", password: "secret", isRegistered: true');
  const isConfirmed = () => userByEmail('stranger@bank.example')?.emailConfirmed;

  const code = await mailedCode('thief@a.example');
  const meanwhile = reset('thief@a.example', code);
  await updateUser(thief, 'email: "stranger@bank.example"');
  await meanwhile;
  assert(!isConfirmed(), 'the address was changed during the reset');

  const again = await newGuest();
  await updateUser(again, 'email: "thief@b.example", password: "secret", isRegistered: true');
  const another = await mailedCode('thief@b.example');
  await updateUser(again, 'email: "customer@bank.example"');
  assert.equal((await reset('customer@bank.example', another)).ok, false);
  assert(!userByEmail('customer@bank.example')?.emailConfirmed);
});
