import assert from 'node:assert/strict';
import { test } from 'node:test';
import { run } from '../core/database/database.ts';
import { address, ask, askFrom, change } from '../core/testing/testing.ts';
import { askForReset, lastLinkTo, logIn, prove, register, send, updateUser } from './testing.ts';

test('whoever changes the address on a borrowed phone loses the account again', async () => {
  const email = 'owner@borrowed.example';
  await register(email);
  await prove(email);
  const phone = (await logIn(email, 'the owner’s')) ?? assert.fail();

  await updateUser(phone, 'email: "thief@borrowed.example"');
  const link = lastLinkTo(email);
  await prove('thief@borrowed.example', 'the thief’s', { whose: 'mine', before: email });
  const thief = (await logIn('thief@borrowed.example', 'the thief’s')) ?? assert.fail();
  // The thief also hides the traces, and occupies the address.
  await updateUser(thief, 'email: "another@borrowed.example"');
  await register(email, 'the thief’s');

  // A virus scanner opens every link.
  const { headers } = await fetch(address + link);
  assert.equal(headers.get('referrer-policy'), 'origin', 'the link is sent with each picture');
  assert.equal(await send(link, { password: 'short' }), 400);
  assert.equal(await send(link, { password: 'a new one' }), 200);
  assert((await ask(thief, '{ me { id } }')).errors);
  assert.equal(await logIn('another@borrowed.example', 'the thief’s'), undefined);
  const owner = (await logIn(email, 'a new one')) ?? assert.fail();
  assert.equal((await ask(owner, '{ me { id } }')).errors, undefined);

  assert.equal(await send(link, { password: 'once more' }), 404);
  const ofThief = lastLinkTo('thief@borrowed.example');
  assert.equal(await send(ofThief, { password: 'the thief’s', former: 'the thief’s' }), 404);
});

test('nobody adds a password to somebody’s account with Apple without their knowing', async () => {
  const signInWithApple = async () => {
    const { token } = await change<{ token: string | null }>(
      null,
      'appleLogin(userId: "1", identityToken: "test-token-basil") { token }',
    );
    return token ?? assert.fail();
  };
  await updateUser(await signInWithApple(), 'password: "the thief’s"');
  const thief = (await logIn('basil@larderix.example', 'the thief’s')) ?? assert.fail();
  assert.equal(await send(lastLinkTo('basil@larderix.example'), { password: 'the owner’s' }), 200);
  assert((await ask(thief, '{ me { id } }')).errors);
  assert.equal(await logIn('basil@larderix.example', 'the thief’s'), undefined);
  assert(await signInWithApple());
});

test('who corrects a mistyped address hands the account to nobody', async () => {
  const token = await register('mistyped@corrected.example');
  await updateUser(token, 'email: "right@corrected.example"');
  const link = lastLinkTo('mistyped@corrected.example');
  assert.equal(await send(link, { password: 'a stranger’s' }), 400);
  assert.equal(await send(link, { password: 'a stranger’s', former: 'guessed' }), 400);
  assert.equal(await send(link, { password: 'a new one', former: 'the owner’s' }), 200);
  assert(await logIn('mistyped@corrected.example', 'a new one'));
});

test('a thief can’t take the account back from an owner who has already corrected the address', async () => {
  const email = 'owner@quick.example';
  await register(email);
  await prove(email);
  const phone = (await logIn(email, 'the owner’s')) ?? assert.fail();
  await updateUser(phone, 'email: "thief@quick.example"');
  await prove('thief@quick.example', 'the thief’s', { whose: 'mine', before: email });
  const again = (await logIn('thief@quick.example', 'the thief’s')) ?? assert.fail();
  await updateUser(again, `email: "${email}"`);
  const link = lastLinkTo('thief@quick.example');
  assert.equal(await send(link, { password: 'the thief’s', former: 'the thief’s' }), 400);
  assert.equal(await send(lastLinkTo(email), { password: 'a new one' }), 200);
});

test('a stranger’s wrong codes don’t keep the owner from choosing a new password', async () => {
  const email = 'paused@reset.example';
  const token = await register(email);
  await askForReset(email);
  const early = lastLinkTo(email);
  const guess = `passwordResetCodeRequest(input: { email: "${email}", resetCode: "0000000" }) { ok }`;
  for (let guesses = 0; guesses < 5; guesses++) {
    await askFrom('198.51.100.77')(null, `mutation { ${guess} }`);
  }
  const { ok, message } = await askForReset(email);
  assert.deepEqual([ok, /mailed you a link/.test(message ?? '')], [false, true]);
  const late = lastLinkTo(email);
  assert.equal((await fetch(address + early)).status, 200);
  assert.equal(await send(late, { password: 'a new one', whose: 'mine' }), 200);
  assert.equal(await send(early, { password: 'another' }), 404);
  assert(await logIn(email, 'a new one'));
  assert((await ask(token, '{ me { id } }')).errors);

  await askForReset(email);
  run('UPDATE resetLinks SET expiresAt = 0');
  assert.equal((await fetch(address + lastLinkTo(email))).status, 404);
});

test('an address that was never proven gets few mails, whoever uses it in whatever form', async () => {
  const email = 'stranger@busy.example';
  const token = await register(email);
  const answers = [];
  for (let mails = 0; mails < 4; mails++) answers.push((await askForReset(email)).ok);
  await updateUser(token, 'email: "Stranger@Busy.Example"');
  for (let mails = 0; mails < 2; mails++) answers.push((await askForReset(email)).ok);
  assert.deepEqual(answers, [true, true, true, true, true, false]);
});

test('whose neighbours have asked for many mails isn’t told to look for mails of their own', async () => {
  const askHere = askFrom('198.51.100.78');
  const askFor = async (person: string) => {
    const { data } = await askHere<{ answer: { message: string } }>(
      null,
      `mutation { answer: resetPasswordRequest(input: { email: "${person}@larderix.example" }) { message } }`,
    );
    return data.answer.message;
  };
  for (let mails = 0; mails < 20; mails++) await askFor('nora');
  assert.match(await askFor('hazel'), /in your network/);
});
