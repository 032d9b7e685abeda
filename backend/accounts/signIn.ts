import { DAY_MS } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { RegisterUserInput } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { notOk, refuse } from '../core/refusals/errors.ts';
import { ANSWERS } from '../schema/answers.ts';
import {
  createUser,
  deleteUser,
  isEmailAddress,
  isTooLong,
  storedAddress,
  TEXT_TOO_LONG,
  userByEmail,
} from './accounts.ts';
import { endPermissions } from './applePermissions.ts';
import { beforeLeaving } from './households.ts';
import { countLookUp } from './knownAddresses.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { TRIED_TOO_OFTEN, tryPassword } from './passwordTries.ts';
import { endSession } from './tokens.ts';

const IS_SESSION = /^[\da-f-]{36}$/;

/**
 * Lets the rest of the operation run as this user, whose token belongs to a new session: a guest
 * who signs in to an account ends the session of the guest.
 */
export function signIn(context: Context, user: User) {
  context.user = user;
  context.session = undefined;
  return { ok: true, user };
}

/** A household, an office or a school may share one address. */
const newAccounts = callerLimit({ perNetwork: 20, minutes: 10 });

const TOO_MANY = 'Too many new accounts from your network. Please try again in 10 minutes.';

const isNew = ({ dateJoined }: User) => Date.now() - Date.parse(dateJoined) < DAY_MS;

async function register(input: RegisterUserInput, context: Context) {
  const firstName = input.firstName ?? '';
  const lastName = input.lastName ?? '';
  if ([firstName, lastName].some(isTooLong)) return notOk(TEXT_TOO_LONG);
  if (input.isRegistered === false) {
    if (!newAccounts.allow(context)) return notOk(TOO_MANY);
    return signIn(context, createUser({ firstName, lastName, isRegistered: 0 }));
  }
  const email = storedAddress(input.email ?? '');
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

/** Each session that has ended is stored, and anybody can invent some. */
const lateSignOuts = callerLimit({ perNetwork: 300, minutes: 60 });

export const signInResolvers = defineResolvers({
  Query: {
    emailTaken(_, { email }, context) {
      countLookUp(context);
      return userByEmail(email) !== undefined;
    },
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

    // A session's id can only be used to end the session, so the caller needn't be signed in.
    signOut(_, { session: earlier }, context) {
      const { session, user } = context;
      if (earlier && !lateSignOuts.allow(context)) {
        refuse('Too many sessions have ended. Please try again in an hour.', 'UNAVAILABLE');
      }
      const ended = earlier ?? (user && session);
      if (ended && IS_SESSION.test(ended)) endSession(ended);
    },
    deleteAccountMutation(_, __, context) {
      const user = context.requireUser();
      beforeLeaving(user);
      deleteUser(user);
      context.user = null;
      endPermissions();
    },
  },
});
