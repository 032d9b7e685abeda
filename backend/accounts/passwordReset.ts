import type { Context } from '../core/graphql/context.ts';
import { notOk } from '../core/graphql/errors.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { resetCodeGuesses } from '../core/limits/guesses.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { sendMail } from '../messages/mail.ts';
import { ANSWERS } from '../schema/answers.ts';
import { userByEmail } from './accounts.ts';
import { countLookUp } from './knownAddresses.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { takeOver } from './provenAddresses.ts';
import {
  forgetResetCode,
  isResetCode,
  MINUTES_VALID,
  minutesOfPause,
  newResetCode,
} from './resetCodes.ts';

/** Anybody can ask for a code, so the number of mails to one address is limited. */
const resetMails = rateLimit(5, 15);
const resetMailsOfNetworks = callerLimit({ perNetwork: 20, minutes: 15 });

/** Returns the user if the code is right. */
async function ownerOfCode(email: string, code: string, context: Context) {
  resetCodeGuesses.count(context);
  const user = userByEmail(email);
  if (!user || !(await isResetCode(user, code, context))) return undefined;
  resetCodeGuesses.wasRight(context);
  return user;
}

const letterWithCode = (code: string) => ({
  subject: 'Your Larderix reset code',
  title: 'Choose a new password',
  paragraphs: [
    `Type this code into the application. It is valid for ${MINUTES_VALID} minutes.`,
    'If you haven’t asked for it, you can ignore this mail: your password stays as it is.',
  ],
  code,
});

const HOUSEMATES = {
  subject: 'Your Larderix household',
  title: 'You share a household',
  paragraphs: [
    'Your account has a new password. It shares its pantry, shopping list, plans and orders with others.',
    'If you don’t know them, leave the household: you find it in the settings, under “Household”.',
  ],
};

const WRONG_CODE = 'The code does not match. Please ask for a new one.';

export const passwordResetResolvers = defineResolvers({
  Mutation: {
    async resetPasswordRequest(_, { input }, context) {
      const user = userByEmail(input.email);
      const email = user?.email;
      if (!email) {
        countLookUp(context);
        return notOk(ANSWERS.unknownEmail);
      }
      const mayAsk = resetMailsOfNetworks.allow(context);
      if (!mayAsk || !resetMails.allow(email)) {
        return notOk('We have sent you several codes already. Please look into your mails.');
      }
      const code = await newResetCode(user, context);
      if (!code) {
        const minutes = minutesOfPause(user.id);
        return notOk(`Too many wrong codes. Please try again in ${minutes} minutes.`);
      }
      try {
        await sendMail({ ...user, email }, letterWithCode(code));
        return { ok: true };
      } catch (error) {
        console.error(`A reset code could not be sent: ${(error as Error).message}`);
        return notOk('The mail could not be sent. Please try again later.');
      }
    },
    async passwordResetCodeRequest(_, { input }, context) {
      const owner = await ownerOfCode(input.email, input.resetCode, context);
      return owner ? { ok: true } : notOk('The code does not match');
    },
    async resetPassword(_, { input }, context) {
      if (!isLongEnough(input.password)) return notOk(PASSWORD_TOO_SHORT);
      const user = await ownerOfCode(input.email ?? '', input.resetCode ?? '', context);
      if (!user) return notOk(WRONG_CODE);
      forgetResetCode(user.id);
      const taken = takeOver(user, await hashPassword(input.password, context));
      if (!taken) return notOk(WRONG_CODE);
      if (taken.housemates > 0) {
        sendMail({ ...user, email: user.email ?? '', emailConfirmed: 1 }, HOUSEMATES).catch(error =>
          console.error(`A mail about housemates was not sent: ${error.message}`),
        );
      }
      return { ok: true };
    },
  },
});
