import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userById } from '../../accounts/accounts.ts';
import { db } from '../database/database.ts';
import { argumentsOf, attempt, operations } from './testingEveryOperation.ts';
import { nora } from './testingNora.ts';

const SOCIAL_NETWORK = 'Apple and Facebook sign this.';
const MAILED_CODE = 'The code is only known from a mail.';

/** What is refused, or has nothing to return, and why that can’t be helped. */
const WITHOUT_SUCCESS: Record<string, string> = {
  socialNetwork: 'Nora signs in with her password.',
  invoiceToReview: 'Nothing is returned while a photo of a receipt is being read.',
  promptUpdatePantry: 'Nora keeps her pantry up to date.',
  accessToken: 'Only the retailers’ sites give it.',
  appleLogin: SOCIAL_NETWORK,
  facebookLogin: SOCIAL_NETWORK,
  associateAccountWithApple: SOCIAL_NETWORK,
  associateAccountWithFacebook: SOCIAL_NETWORK,
  passwordResetCodeRequest: MAILED_CODE,
  resetPassword: MAILED_CODE,
  createProductFromImages: 'It takes seconds to read a photo.',
  importRecipe: 'It reads a page of another web site.',
};

/** Returns the message of an answer that says that nothing was done, and "nothing" for an empty one. */
function refusalIn(answer: unknown) {
  if (answer === null) return 'nothing';
  const { success, ok, message, ...others } = Object(answer);
  const isDone = success ?? ok ?? (!message || Object.values(others).some(value => value !== null));
  return isDone ? undefined : String(message);
}

test('Nora succeeds with every operation, so that other tests try all that it does', async () => {
  const refused: string[] = [];
  for (const operation of operations) {
    const [, { name }] = operation;
    db.exec('BEGIN');
    const user = userById(nora.id) ?? null;
    const { answer, refusals } = await attempt(user, operation, argumentsOf(operation));
    db.exec('ROLLBACK');
    const refusal = refusals[0] ?? refusalIn(JSON.parse(answer)[name]);
    if (!refusal === name in WITHOUT_SUCCESS) refused.push(`${name}: ${refusal ?? 'succeeds'}`);
  }
  assert.deepEqual(
    refused,
    [],
    'Give ARGUMENTS in testingNora.ts values with which these succeed, or write into WITHOUT_SUCCESS why they can’t',
  );
});
