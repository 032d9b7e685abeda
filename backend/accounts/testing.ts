import assert from 'node:assert/strict';
import { address, change, newGuest } from '../core/testing/testing.ts';
import { keptInOutbox } from '../messages/outboxFolder.ts';

export type Outcome = { ok: boolean; message: string | null };

export const updateUser = (token: string, input: string) =>
  change<Outcome>(token, `updateUser(input: { ${input} }) { ok message }`);

export async function register(email: string, password = 'the owner’s') {
  const token = await newGuest();
  await updateUser(token, `email: "${email}", password: "${password}", isRegistered: true`);
  return token;
}

export const logIn = async (email: string, password: string) =>
  (
    await change<{ user: { token: string } | null }>(
      null,
      `loginUser(input: { email: "${email}", password: "${password}" }) { user { token } }`,
    )
  ).user?.token;

const mailsTo = (email: string) => keptInOutbox().filter(mail => mail.startsWith(`To: ${email}\n`));

/** Returns the path of the last link in the mails to this address that opens an account. */
export const lastLinkTo = (email: string, path = '(?:reset-password|take-back-address)') => {
  const link = mailsTo(email)
    .flatMap(mail => mail.match(new RegExp(`(?<=:\\d+)/${path}/\\S+`)) ?? [])
    .at(-1);
  return link ?? assert.fail(`No link was mailed to ${email}`);
};

export const send = async (link: string, fields: Record<string, string>) =>
  (await fetch(address + link, { method: 'POST', body: new URLSearchParams(fields) })).status;

export const askForReset = (email: string) =>
  change<Outcome>(null, `resetPasswordRequest(input: { email: "${email}" }) { ok message }`);

/**
 * What somebody says about an account that may be another person's: "before" is the
 * address that it had.
 */
export type Claim = { whose: 'mine'; before?: string } | { whose: 'other' };

/** Chooses a password with a mailed link. */
export async function prove(email: string, password = 'the owner’s', claim?: Claim) {
  await askForReset(email);
  const fields = { whose: 'mine', ...claim, password };
  assert.equal(await send(lastLinkTo(email), fields), 200);
}
