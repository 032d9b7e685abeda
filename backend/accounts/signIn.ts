import { one } from '../core/database/database.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Arguments, RegisterUserInput } from '../core/graphql/contract.d.ts';
import { notOk, refuse, refused, success } from '../core/graphql/errors.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { resetCodeGuesses } from '../core/limits/guesses.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { sendMail } from '../messages/mail.ts';
import { ANSWERS } from '../schema/answers.ts';
import {
  changeUser,
  createUser,
  deleteUser,
  isEmailAddress,
  isTooLong,
  TEXT_TOO_LONG,
  userByEmail,
} from './accounts.ts';
import { endPermissions, keepPermission } from './applePermissions.ts';
import { beforeLeaving } from './households.ts';
import { countLookUp } from './knownAddresses.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { TRIED_TOO_OFTEN, tryPassword } from './passwordTries.ts';
import { noteVerified, takeOver } from './provenAddresses.ts';
import {
  forgetResetCode,
  isResetCode,
  MINUTES_VALID,
  minutesOfPause,
  newResetCode,
} from './resetCodes.ts';
import { appleIdentity, facebookIdentity, type SocialIdentity } from './socialIdentities.ts';
import { endSession, sessionToken } from './tokens.ts';

const NOT_VERIFIED = 'This sign-in could not be verified';
const HAS_ACCOUNT = 'Your e-mail address has an account already. Please log in as you did before.';

const IS_SESSION = /^[\da-f-]{36}$/;

/**
 * Lets the rest of the operation run as this user, whose token belongs to a new session: a guest who
 * signs in to an account ends the session of the guest.
 */
function signIn(context: Context, user: User) {
  context.user = user;
  context.session = undefined;
  return { ok: true, user };
}

/** A household, an office or a school may share one address. */
const newAccounts = callerLimit({ perNetwork: 20, minutes: 10 });

const TOO_MANY = 'Too many new accounts from your network. Please try again in 10 minutes.';

const DAY_MS = 24 * 60 * 60 * 1000;

const isNew = ({ dateJoined }: User) => Date.now() - Date.parse(dateJoined) < DAY_MS;

async function register(input: RegisterUserInput, context: Context) {
  const firstName = input.firstName ?? '';
  const lastName = input.lastName ?? '';
  if ([firstName, lastName].some(isTooLong)) return notOk(TEXT_TOO_LONG);
  if (input.isRegistered === false) {
    if (!newAccounts.allow(context)) return notOk(TOO_MANY);
    return signIn(context, createUser({ firstName, lastName, isRegistered: 0 }));
  }
  const email = input.email?.trim() ?? '';
  const password = input.password ?? '';
  if (!isEmailAddress(email)) return notOk('Please enter a valid e-mail address');
  if (!isLongEnough(password)) return notOk(PASSWORD_TOO_SHORT);
  const known = userByEmail(email);
  if (known) {
    // The answer to the first request may have got lost, and the same form is sent again.
    const isRepeated = isNew(known) && (await tryPassword(known, password, context)) === 'right';
    if (isRepeated) return signIn(context, known);
    countLookUp(context);
    return notOk(ANSWERS.emailTaken);
  }
  if (!newAccounts.allow(context)) return notOk(TOO_MANY);
  const passwordHash = await hashPassword(password, context);
  // Until then, a second tap may have created the account.
  if (userByEmail(email)) return register(input, context);
  const person = { email, passwordHash, firstName, lastName, isRegistered: 1 };
  return signIn(context, createUser(person));
}

const ownerOf = ({ socialNetwork, socialId }: SocialIdentity) =>
  one<User>(
    'SELECT * FROM users WHERE socialNetwork = ? AND socialId = ?',
    socialNetwork,
    socialId,
  );

/** Returns what is stored about a person whom a social network has introduced. */
const accountOf = ({ isEmailVerified, ...identity }: SocialIdentity) => ({
  ...identity,
  emailConfirmed: isEmailVerified ? 1 : 0,
  provenEmail: isEmailVerified ? identity.email : null,
  isRegistered: 1,
});

async function socialSignIn(identity: SocialIdentity | null, context: Context) {
  if (!identity) return { message: NOT_VERIFIED };
  const known = ownerOf(identity);
  // An address from a social network doesn't prove that the existing account with this address
  // belongs to the same person.
  if (!known && identity.email && userByEmail(identity.email)) return { message: HAS_ACCOUNT };
  if (known && identity.isEmailVerified) noteVerified(known, identity.email);
  const user = known ?? createUser(accountOf(identity));
  signIn(context, user);
  return { user, token: await sessionToken(user) };
}

async function associate(identity: SocialIdentity | null, context: Context) {
  const guest = context.renewUser();
  if (!identity) return refused(NOT_VERIFIED);
  const owner = ownerOf(identity);
  if (owner) return { success: true, token: await sessionToken(owner) };
  if (guest.isRegistered) return refused('You are already registered');
  if (identity.email && userByEmail(identity.email)) return refused(HAS_ACCOUNT);
  changeUser(guest.id, {
    ...accountOf(identity),
    firstName: identity.firstName || guest.firstName,
    lastName: identity.lastName || guest.lastName,
  });
  return success;
}

type AppleCredential = Arguments['Mutation.appleLogin'];
type Enter<Answer> = (identity: SocialIdentity | null, context: Context) => Promise<Answer>;

async function enterWithApple<Answer>(
  enter: Enter<Answer>,
  { identityToken, authorizationCode, ...names }: AppleCredential,
  context: Context,
) {
  const identity = await appleIdentity(identityToken, names);
  const answer = await enter(identity, context);
  const owner = identity && ownerOf(identity);
  if (owner) keepPermission(owner.id, authorizationCode);
  return answer;
}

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

/** Each session that has ended is stored, and anybody can invent some. */
const lateSignOuts = callerLimit({ perNetwork: 300, minutes: 60 });

const WRONG_CODE = 'The code does not match. Please ask for a new one.';

export const signInResolvers = defineResolvers({
  Query: {
    emailTaken(_, { email }, context) {
      countLookUp(context);
      return userByEmail(email) !== undefined;
    },
    socialNetwork: (_, __, { user }) => user?.socialNetwork,
  },
  Mutation: {
    async loginUser(_, { input }, context) {
      const user = userByEmail(input.email);
      if (!user) {
        countLookUp(context);
        return notOk(ANSWERS.unknownUser);
      }
      const verdict = await tryPassword(user, input.password, context);
      if (verdict === 'too many tries') return notOk(TRIED_TOO_OFTEN);
      return verdict === 'right' ? signIn(context, user) : notOk(ANSWERS.wrongPassword);
    },
    registerUser: (_, { input }, context) => register(input, context),

    appleLogin: (_, credential, context) => enterWithApple(socialSignIn, credential, context),
    facebookLogin: async (_, { accessToken }, context) =>
      socialSignIn(await facebookIdentity(accessToken ?? ''), context),
    associateAccountWithApple: (_, credential, context) =>
      enterWithApple(associate, credential, context),
    associateAccountWithFacebook: async (_, { accessToken }, context) =>
      associate(await facebookIdentity(accessToken), context),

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

    // A session's id can only be used to end the session, so the caller needn't be signed in.
    signOut(_, { session: earlier }, context) {
      const { session, user } = context;
      if (earlier && !lateSignOuts.allow(context)) {
        refuse('Too many sessions have ended. Please try again in an hour.', 'UNAVAILABLE');
      }
      const ended = earlier ?? (user && session);
      if (ended && IS_SESSION.test(ended)) endSession(ended);
      return success;
    },
    deleteAccountMutation(_, __, context) {
      deleteUser(beforeLeaving(context.requireUser()));
      context.user = null;
      endPermissions();
      return success;
    },
  },
});
