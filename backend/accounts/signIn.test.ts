import assert from 'node:assert/strict';
import { test } from 'node:test';
import { decodeJwt } from 'jose';
import { db, run, scalar } from '../core/database/database.ts';
import { contextOf, type User } from '../core/graphql/context.ts';
import { settings } from '../core/settings.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import { workTime } from '../core/testing/workTime.ts';
import { keptInOutbox } from '../messages/outboxFolder.ts';
import { ANSWERS } from '../schema/answers.ts';
import { userByEmail } from './accounts.ts';
import { tryPassword } from './passwordTries.ts';

type Outcome = { ok: boolean; message?: string };

const register = async (input: Record<string, unknown>) =>
  (
    await ask<{ registerUser: Outcome & { user?: { token: string; isRegistered: boolean } } }>(
      null,
      `mutation ($input: RegisterUserInput!) {
        registerUser(input: $input) { ok message user { token isRegistered } }
      }`,
      { input },
    )
  ).data.registerUser;

const resetPassword = async (email: string | null, resetCode: string | null, password: string) =>
  (
    await ask<{ resetPassword: Outcome }>(
      null,
      'mutation ($input: ResetPasswordInput!) { resetPassword(input: $input) { ok message } }',
      { input: { email, resetCode, password } },
    )
  ).data.resetPassword;

const requestCode = async (email: string) =>
  (
    await ask<{ resetPasswordRequest: Outcome }>(
      null,
      `mutation ($email: String!) {
        resetPasswordRequest(input: { email: $email, useResetCode: true }) { ok message }
      }`,
      { email },
    )
  ).data.resetPasswordRequest;

/** Returns true, or why the code isn't accepted. */
async function checkCode(email: string, resetCode: string) {
  const { data } = await ask<{ passwordResetCodeRequest: Outcome }>(
    null,
    `mutation ($input: PasswordResetCodeInput!) {
      passwordResetCodeRequest(input: $input) { ok message }
    }`,
    { input: { email, resetCode } },
  );
  const { ok, message } = data.passwordResetCodeRequest;
  return ok || message;
}

const mailedCode = () => keptInOutbox().at(-1)?.match(/\d{6}/)?.[0] ?? '';

test('a wrong address and a wrong password are told apart', async () => {
  await assert.rejects(
    signIn('Nora', 'wrong password'),
    /^Error: Cannot find account with such creds$/,
  );
  const { data } = await ask<{ loginUser: Outcome }>(
    null,
    'mutation { loginUser(input: { email: "nobody@larderix.example", password: "larder123" }) { ok message } }',
  );
  assert.deepEqual({ ...data.loginUser }, { ok: false, message: 'No such user' });
});

test('after ten wrong passwords the caller’s network has to wait, but no other one', async () => {
  const sam = userByEmail('sam@larderix.example') as User;
  const attempt = (password: string, callerAddress: string) =>
    tryPassword(sam, password, contextOf(null, { callerAddress }));
  const guesses = await Promise.all(
    Array.from({ length: 12 }, (_, host) => attempt('guess', `2001:db8::${host}`)),
  );
  assert.deepEqual(guesses.slice(9), ['wrong', 'too many tries', 'too many tries']);
  assert.equal(await attempt(settings.seedPassword, '2001:db8::99'), 'too many tries');
  assert.equal(await attempt(settings.seedPassword, '2001:db8:0:1::99'), 'right');
});

test('a new account can be used at once, and its address is taken from then on', async () => {
  const account = { email: 'ack@larderix.example', password: 'secret', firstName: 'Ada' };
  const { user } = await register({ ...account, isRegistered: true });
  const { data } = await ask<{ me: { household: { admin: { firstName: string } } } }>(
    user?.token ?? null,
    '{ me { household { admin { firstName } } } }',
  );
  assert.equal(data.me.household.admin.firstName, 'Ada');
  const sameForm = await register({ ...account, email: ' ACK@larderix.example ' });
  assert.ok(sameForm.user?.token, 'the first answer may have got lost');
  // The last of these contains a Kelvin sign.
  for (const email of [account.email, `${account.email}.`, 'ac\u212A@larderix.example']) {
    const another = await register({ ...account, email, password: 'another secret' });
    assert.equal(another.message, 'Email is already taken', email);
  }
  const quoted = { ...account, email: '"ack"@larderix.example' };
  assert.equal((await register(quoted)).ok, false, 'it has the same mailbox');
  assert.equal(
    (await register({ ...account, email: 'bo@a.example', password: '  abc  ' })).ok,
    false,
  );
});

test('texts that are too long are refused, but names may be missing', async () => {
  const account = { email: 'odd@a.example', password: 'secret', lastName: null };
  const endless = `a@${'.'.repeat(9_000)}@`;
  const milliseconds = await workTime(async () =>
    assert.equal((await register({ ...account, email: endless })).ok, false),
  );
  assert.ok(milliseconds < 1000, 'one request kept the server busy');
  assert.equal((await register({ ...account, firstName: 'x'.repeat(101) })).ok, false);
  assert.equal((await register({ ...account, firstName: null })).ok, true);
});

test('a guest account can be registered, but not with an address that is taken', async () => {
  const guest = (await register({ isRegistered: false })).user?.token ?? '';
  const upgrade = async (email: string) =>
    (
      await ask<{ updateUser: Outcome }>(
        guest,
        `mutation ($email: String) {
          updateUser(input: { email: $email, password: "secret", isRegistered: true }) { ok message }
        }`,
        { email },
      )
    ).data.updateUser;
  const isRegistered = async () =>
    (await ask<{ me: { isRegistered: boolean } }>(guest, '{ me { isRegistered } }')).data.me
      .isRegistered;

  assert.equal((await upgrade('nora@larderix.example')).message, 'Email is already taken');
  assert.equal(await isRegistered(), false);
  assert.equal((await upgrade('guest@larderix.example')).ok, true);
  assert.equal(await isRegistered(), true);
});

test('a guest who signs in to an account stays signed in when the guest’s session ends', async () => {
  const guest = (await register({ isRegistered: false })).user?.token ?? '';
  const { data } = await ask<{ loginUser: { user: { token: string } } }>(
    guest,
    `mutation ($password: String!) {
      loginUser(input: { email: "nora@larderix.example", password: $password }) { user { token } }
    }`,
    { password: settings.seedPassword },
  );
  await ask(guest, 'mutation { signOut { success } }');
  assert.equal((await ask(data.loginUser.user.token, '{ me { id } }')).errors, undefined);
});

test('a new password ends all sessions except the one in which it was set', async () => {
  const [here, elsewhere] = [await signIn('Grace'), await signIn('Grace')];
  const change = (token: string, currentPassword: string, password: string) =>
    ask<{ updateUser: { ok: boolean } }>(
      token,
      `mutation ($currentPassword: String, $password: String) {
        updateUser(input: { currentPassword: $currentPassword, password: $password }) { ok }
      }`,
      { currentPassword, password },
    );
  const read = async (token: string) => ask<{ me: { token: string } }>(token, '{ me { token } }');

  await change(here, settings.seedPassword, 'secret');
  // It may be sent again, because the answer was lost.
  const outcomes = ['secret', 'another'].map(password =>
    change(here, settings.seedPassword, password),
  );
  assert.deepEqual(
    (await Promise.all(outcomes)).map(({ data }) => data.updateUser.ok),
    [true, false],
  );
  assert.equal((await read(elsewhere)).errors?.[0].message, 'Signature has expired');
  const { token } = (await read(here)).data.me;
  assert.equal((await read(token)).errors, undefined);

  const back = await signIn('Grace', 'secret');
  await change(back, 'secret', settings.seedPassword);
  for (const ended of [here, token]) assert.ok((await read(ended)).errors);
  assert.equal((await read(back)).errors, undefined);
});

test('a forged token, one of a deleted account and one from before a password reset are refused', async () => {
  const messageFor = async (token: string) =>
    (await ask(token, '{ minVersion }')).errors?.[0].message;

  const [header, , signature] = (await signIn('Nora')).split('.');
  const forged = Buffer.from('{"sub":"2","tokenVersion":0}').toString('base64url');
  assert.equal(await messageFor(`${header}.${forged}.${signature}`), 'Error decoding signature');

  const leaver = (await register({ isRegistered: false })).user?.token ?? '';
  await ask(leaver, 'mutation { deleteAccountMutation { success } }');
  assert.equal(await messageFor(leaver), 'Signature has expired');
});

test('a forgotten password can be reset once with the mailed code, which ends every session', async () => {
  const email = 'sam@larderix.example';
  const oldSession = await signIn('Sam');
  assert.equal((await requestCode('nobody@larderix.example')).message, 'Email does not exist');
  await requestCode(` ${email} `);
  const code = mailedCode();
  assert.equal((await requestCode(email)).ok, true);
  assert.equal(await checkCode(email, ` ${code} `), true, 'the first mail arrives last');

  assert.equal((await resetPassword(email, code, '12345')).ok, false);
  // The mail took so long that the code ends while the user thinks of a password.
  run('UPDATE resetCodes SET expiresAt = ?', Date.now() + 5000);
  assert.equal(await checkCode(email, code), true);
  assert.ok((scalar<number>('SELECT expiresAt FROM resetCodes') ?? 0) > Date.now() + 60_000);
  assert.equal((await resetPassword(null, null, 'new secret')).ok, false);
  assert.equal((await resetPassword(email, code, 'new secret')).ok, true);
  assert.equal((await resetPassword(email, code, 'new secret')).ok, true, 'the answer got lost');
  assert.equal((await resetPassword(email, code, 'another secret')).ok, false);
  await signIn('Sam', 'new secret');
  assert.equal((await ask(oldSession, '{ minVersion }')).errors?.length, 1);
});

test('a reset code is valid for five wrong guesses and fifteen minutes, even if another code is requested', async () => {
  const email = 'grace@larderix.example';
  await requestCode(email);
  const wrong = mailedCode() === '000000' ? '000001' : '000000';
  await Promise.all([requestCode(email), ...[1, 2, 3].map(() => checkCode(email, wrong))]);
  assert.equal(await checkCode(email, wrong), 'The code does not match');
  await checkCode(email, wrong);
  for (const guess of [mailedCode(), wrong]) {
    assert.equal(await checkCode(email, guess), ANSWERS.codeIsOver, 'nobody learns more of it');
  }
  assert.equal((await requestCode(email)).ok, false);

  const endOfPause = () => scalar<number>('SELECT expiresAt FROM resetCodes') ?? 0;
  const firstPause = endOfPause() - Date.now();
  run('UPDATE resetCodes SET expiresAt = ?', Date.now() - 1);
  assert.equal((await requestCode(email)).ok, true);
  const other = mailedCode() === '000000' ? '000001' : '000000';
  for (let guess = 0; guess < 5; guess++) await checkCode(email, other);
  assert.ok(endOfPause() - Date.now() > 1.9 * firstPause, 'the next pause is twice as long');

  run('UPDATE resetCodes SET expiresAt = ?', Date.now() - 1);
  assert.equal((await requestCode(email)).ok, true);
  const late = mailedCode();
  db.exec('UPDATE resetCodes SET expiresAt = 0');
  assert.equal(await checkCode(email, late), ANSWERS.codeIsOver);
});

type SocialSignIn = { message?: string; token: string; user: { id: string } };

const logInByFacebook = async (accessToken: string) =>
  (
    await ask<{ facebookLogin: SocialSignIn }>(
      null,
      'mutation ($accessToken: String) { facebookLogin(accessToken: $accessToken) { message token user { id } } }',
      { accessToken },
    )
  ).data.facebookLogin;

test('a Facebook sign-in doesn’t open an account with the same e-mail address, and explains why', async () => {
  const basil = { email: 'basil@larderix.example', password: 'secret', isRegistered: true };
  const { user } = await register(basil);
  const refusal = await logInByFacebook('test-token-basil');
  assert.equal(refusal.token, null);
  assert.match(refusal.message ?? '', /has an account already/);
  await ask(user?.token ?? '', 'mutation { deleteAccountMutation { success } }');
});

test('Facebook creates an account at first, opens it later, and takes a guest to an existing one', async () => {
  const first = await logInByFacebook('test-token-basil');
  const second = await logInByFacebook('test-token-basil');
  assert.equal(first.user.id, second.user.id);
  assert.match((await logInByFacebook('made up')).message ?? '', /could not be verified/);

  const guest = (await register({ isRegistered: false })).user?.token ?? '';
  const { data } = await ask<{ associateAccountWithFacebook: { token: string } }>(
    guest,
    'mutation { associateAccountWithFacebook(accessToken: "test-token-basil") { token } }',
  );
  const owner = await ask<{ me: { id: string } }>(
    data.associateAccountWithFacebook.token,
    '{ me { id } }',
  );
  assert.equal(owner.data.me.id, first.user.id);
});

test('signing out makes the device’s token invalid, but not that of another device', async () => {
  const [here, elsewhere] = [await signIn('Nora'), await signIn('Nora')];
  await ask(here, 'mutation { signOut { success } }');
  assert.equal((await ask(here, '{ me { id } }')).errors?.[0].message, 'Signature has expired');
  assert.ok((await ask<{ me: object }>(elsewhere, '{ me { id } }')).data.me);

  const { session } = decodeJwt(elsewhere);
  await ask(null, `mutation { signOut(session: "${session}") { success } }`);
  assert.ok((await ask(elsewhere, '{ me { id } }')).errors);
});

test('one address can’t make any number of accounts', async () => {
  const answers = [];
  while (answers.length < 21) answers.push(await register({ isRegistered: false }));
  assert.match(answers.at(-1)?.message ?? '', /Too many new accounts/);
});
