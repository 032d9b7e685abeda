import { DAY_MINUTES } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { resetCodeGuesses } from '../core/limits/guesses.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { notOk } from '../core/refusals/errors.ts';
import type { Letter } from '../messages/letter.ts';
import { sendMail } from '../messages/mail.ts';
import { ANSWERS } from '../schema/answers.ts';
import { userByEmail } from './accounts.ts';
import { countLookUp } from './knownAddresses.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { tryPassword } from './passwordTries.ts';
import { disputedBy, isSame, isUnknown, takeOver } from './provenAddresses.ts';
import { forgetResetCode, guessResetCode, MINUTES_VALID, newResetCode } from './resetCodes.ts';
import { newResetLink } from './resetLinks.ts';

/**
 * Anybody can ask for a mail, so the number to one address is limited. Each has a link
 * that is valid for a day.
 */
const resetMails = rateLimit(20, DAY_MINUTES);
const resetMailsOfNetworks = callerLimit({ perNetwork: 20, minutes: 15 });
const TOO_MANY =
  'Too many such mails have been asked for in your network. Please try again in 15 minutes.';
/**
 * An address that was never proven may be that of a stranger, who has nothing to do with this
 * service.
 */
const mailsToUnproven = rateLimit(5, DAY_MINUTES);

function mayMailTo({ email, provenEmail }: User) {
  const mails = isSame(email, provenEmail) ? resetMails : mailsToUnproven;
  return mails.allow(email?.toLowerCase() ?? '');
}

const WRONG_CODE = 'The code does not match';

/** Returns the user if the code is right, or else what is wrong with it. */
function ownerOfCode(email: string, code: string, context: Context) {
  resetCodeGuesses.count(context);
  const user = userByEmail(email);
  // An address without an account is answered like one without a code.
  const guess = user ? guessResetCode(user.id, code) : 'over';
  if (!user || guess !== 'right') return guess === 'wrong' ? WRONG_CODE : ANSWERS.codeIsOver;
  resetCodeGuesses.wasRight(context);
  return user;
}

/** The answer to the first request may have got lost, and the user submits the form again. */
async function isSetAlready(email: string, password: string, context: Context) {
  const user = userByEmail(email);
  return user !== undefined && (await tryPassword(user, password, context)) === 'right';
}

/** Why there is only a link this time, which opens a page. */
const NO_CODE = {
  paused: 'Too many wrong codes have been typed.',
  disputed: 'The account with this address had another one until a few days ago.',
};

const NEVER_USED =
  'If you have never used Larderix, somebody has mistyped their address. Then only use the link: it gives you an account of your own.';

type Ways = {
  link: string;
  code: string | undefined;
  /** Why there is no code */
  reason: string;
  isUnknown: boolean;
};

const letterWith = ({ link, code, reason, isUnknown }: Ways): Letter => ({
  subject: code ? 'Your Larderix reset code' : 'Your new Larderix password',
  title: 'Choose a new password',
  paragraphs: [
    code
      ? `Type this code into the application within ${MINUTES_VALID} minutes, or use the link below within a day.`
      : `Use the link below within a day. There is no code this time. ${reason}`,
    ...(isUnknown ? [NEVER_USED] : []),
    'If you haven’t asked for it, you can ignore this mail: your password stays as it is.',
  ],
  code,
  button: { label: 'Choose a password', address: link },
});

export const passwordResetResolvers = defineResolvers({
  Mutation: {
    async resetPasswordRequest(_, { input }, context) {
      const user = userByEmail(input.email);
      const email = user?.email;
      if (!email) {
        countLookUp(context);
        return notOk(ANSWERS.unknownEmail);
      }
      if (!resetMailsOfNetworks.allow(context)) return notOk(TOO_MANY);
      if (!mayMailTo(user)) {
        return notOk(
          'We have sent you several mails already. Each has a link with which you can choose a new password.',
        );
      }
      const disputed = disputedBy(user) !== undefined;
      const code = disputed ? undefined : newResetCode(user.id);
      const reason = disputed ? NO_CODE.disputed : NO_CODE.paused;
      const link = newResetLink({ userId: user.id, email });
      try {
        await sendMail(
          { ...user, email },
          letterWith({ link, code, reason, isUnknown: isUnknown(user) }),
        );
        return code
          ? { ok: true }
          : notOk(`${reason} We have mailed you a link with which you can choose a new password.`);
      } catch (error) {
        console.error(`A reset code could not be sent: ${(error as Error).message}`);
        return notOk('The mail could not be sent. Please try again later.');
      }
    },
    passwordResetCodeRequest(_, { input }, context) {
      const owner = ownerOfCode(input.email, input.resetCode, context);
      return typeof owner === 'string' ? notOk(owner) : { ok: true };
    },
    async resetPassword(_, { input }, context) {
      if (!isLongEnough(input.password)) return notOk(PASSWORD_TOO_SHORT);
      const { email, resetCode, password } = input;
      const user = ownerOfCode(email ?? '', resetCode ?? '', context);
      if (typeof user === 'string') {
        return (await isSetAlready(email ?? '', password, context)) ? { ok: true } : notOk(user);
      }
      forgetResetCode(user.id);
      const isTaken = takeOver(user, await hashPassword(password, context));
      return isTaken ? { ok: true } : notOk(ANSWERS.codeIsOver);
    },
  },
});
