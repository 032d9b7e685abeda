import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import { one, run } from '../core/database/database.ts';
import { askFrom, newGuest } from '../core/testing/testing.ts';

type Answer = { ok: boolean; household?: { id: string } | null };

const check = (code: string, name = 'answer') =>
  `${name}: checkHouseholdInviteCodeMutation(inviteCode: "${code}") { ok household { id } }`;

const { id, inviteCode } = one<{ id: number; inviteCode: string }>(
  "SELECT invitationId AS id, inviteCode FROM households WHERE inviteCode = 'GARDEN24'",
) as { id: number; inviteCode: string };

test('a family of newcomers behind one address may mistype a code, each three times', async () => {
  const ask = askFrom('203.0.113.7');
  for (let member = 0; member < 5; member++) {
    const token = await newGuest();
    for (const wrong of ['GARDEN', 'GARDEM24', 'GARDEN42']) {
      const { data } = await ask<{ answer: Answer }>(token, `mutation { ${check(wrong)} }`);
      assert.equal(data.answer.ok, false);
    }
    const { data } = await ask<{ answer: Answer }>(token, `mutation { ${check(inviteCode)} }`);
    assert.equal(data.answer.household?.id, String(id));
  }
});

test('whoever guesses codes has to wait, also with many in one request, other guests and other addresses', async () => {
  const guesses = (from: number, count: number) =>
    Array.from({ length: count }, (_, at) => check(`WRONG${from + at}`, `guess${at}`)).join(' ');
  const isStopped = async (token: string, address: string, count = 1) => {
    const { errors } = await askFrom(address)(token, `mutation { ${guesses(0, count)} }`);
    return /^Too many wrong codes/.test(errors?.[0].message ?? '');
  };
  const guest = await newGuest();
  assert.equal(await isStopped(guest, '2001:db8::1', 50), true);
  const { errors } = await askFrom('2001:db8::1')(guest, `mutation { ${check(inviteCode)} }`);
  assert.ok(errors, 'the right one is refused, too');

  // One network has any number of addresses, and makes new guests.
  for (const host of [2, 3, 4, 5, 6]) {
    assert.equal(await isStopped(await newGuest(), `2001:db8::${host}`, 10), false);
  }
  assert.equal(await isStopped(await newGuest(), '2001:db8::7'), true);
  assert.equal(await isStopped(await newGuest(), '2001:db8:0:1::1'), false);
});

test('one caller can’t try reset codes with one account after the other', async () => {
  const ask = askFrom('198.51.100.9');
  run('DELETE FROM resetCodes');
  const guess = (email: string) =>
    ask(
      null,
      `mutation { passwordResetCodeRequest(input: { email: "${email}", resetCode: "000000" }) { ok } }`,
    );
  const answers = [];
  while (answers.length < 31) answers.push(await guess(`somebody${answers.length}@a.example`));
  assert.deepEqual(
    answers.map(({ errors }) => errors !== undefined),
    [...Array(30).fill(false), true],
  );
});

test('nobody learns which of a thousand addresses have accounts', async () => {
  const ask = askFrom('198.51.100.10');
  const isTaken = (from: number) =>
    Array.from(
      { length: 50 },
      (_, at) => `address${at}: emailTaken(email: "somebody${from + at}@a.example")`,
    ).join(' ');
  const answers = [];
  for (const from of [0, 50, 100]) answers.push(await ask(null, `{ ${isTaken(from)} }`));
  assert.deepEqual(
    answers.map(({ errors }) => errors !== undefined),
    [false, false, true],
  );
  const signIn = (email: string) =>
    `mutation { loginUser(input: { email: "${email}", password: "larder123" }) { ok } }`;
  const refusal = /^Too many e-mail addresses/;
  const { errors = [] } = await ask(null, signIn('somebody@a.example'));
  assert.match(errors[0].message, refusal);
  // Their neighbours sign in as always.
  const { data } = await ask<{ loginUser: { ok: boolean } }>(null, signIn('nora@larderix.example'));
  assert.equal(data.loginUser.ok, true);
});

test('nobody stores any number of invented sessions, but devices can end theirs late', async () => {
  const ask = askFrom('198.51.100.11');
  const signOuts = Array.from(
    { length: 80 },
    (_, at) => `end${at}: signOut(session: "${randomUUID()}") { success }`,
  ).join(' ');
  const refusals = [];
  while (refusals.length < 4) {
    const { errors } = await ask(null, `mutation { ${signOuts} }`);
    refusals.push(errors !== undefined);
  }
  assert.deepEqual(refusals, [false, false, false, true]);
  const { data } = await ask<{ signOut: { success: boolean } }>(
    await newGuest(),
    'mutation { signOut { success } }',
  );
  assert.equal(data.signOut.success, true);
});
