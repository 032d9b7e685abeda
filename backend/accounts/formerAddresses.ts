import { addRow, all, onceStored, one, run, transaction } from '../core/database/database.ts';
import { hashOfSecret, newSecret } from '../core/database/secret.ts';
import { sql } from '../core/database/sql.ts';
import { DAY_MINUTES, DAY_MS } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { refuse } from '../core/refusals/errors.ts';
import { ownAddress } from '../core/web/ownAddress.ts';
import { mailPatiently } from '../messages/mail.ts';
import { changeUser, userByEmail, userById } from './accounts.ts';
import { isSame, loseAddress, shutOut } from './provenAddresses.ts';
import {
  DAYS_VALID,
  type Event,
  FIRST_PASSWORD,
  letterAbout,
  NEW_ADDRESS,
} from './wayBackLetter.ts';

// Whoever holds somebody else's phone for a moment can change the address of the account, and
// then reset its password. The former address therefore gets a link with which its owner
// takes the change back.

/** The page on which they do so. */
export const TAKE_BACK = '/take-back-address';

type Terms = {
  /** The password of that time. */
  passwordHash: string | null;
  asksForPassword: number;
};

export type FormerAddress = Terms & { id: number; userId: number; email: string };

const stillValid = () => sql`expiresAt > ${Date.now()} ORDER BY id`;

/**
 * Returns what the owner of the account's present address has to know to get it back. One
 * that was never proven may have been mistyped, and belong to a stranger. One that came
 * lately may be a thief's, who would otherwise take it back from the owner: it is the
 * password from before that counts.
 */
function termsFor({ id, email, provenEmail, passwordHash }: User): Terms {
  const earlier = all<FormerAddress>`
    SELECT * FROM formerAddresses WHERE userId = ${id} AND ${stillValid()}`;
  const known = earlier.find(former => isSame(former.email, email));
  if (known) return { passwordHash: known.passwordHash, asksForPassword: known.asksForPassword };
  if (earlier.length > 0) {
    return { passwordHash: earlier[0].passwordHash, asksForPassword: 1 };
  }
  return { passwordHash, asksForPassword: isSame(provenEmail, email) ? 0 : 1 };
}

const canProve = ({ asksForPassword, passwordHash }: Terms) =>
  !asksForPassword || passwordHash !== null;

/**
 * Mails the owner of the account's present address a link that brings the account back as it is
 * now.
 */
function mailWayBack({ id }: User, email: string, event: Event, terms: Terms) {
  const secret = newSecret();
  addRow('formerAddresses', {
    userId: id,
    email,
    ...terms,
    secretHash: hashOfSecret(secret),
    expiresAt: Date.now() + DAYS_VALID * DAY_MS,
  });
  const link = canProve(terms) ? `${ownAddress()}${TAKE_BACK}/${secret}` : undefined;
  onceStored(() =>
    mailPatiently(
      { id, email, emailConfirmed: 1 },
      letterAbout(event, link, Boolean(terms.asksForPassword)),
    ),
  );
}

/** No change goes without its mail, so nobody can use up the mails first. */
const changes = callerLimit({ perUser: 5, perNetwork: 100, minutes: DAY_MINUTES });

/** A stranger's address can be entered and left by any number of guests. */
const changesFromUnproven = rateLimit(3, DAY_MINUTES);

const TOO_MANY_CHANGES =
  'This address has been changed several times today. Please try again tomorrow.';

/** Call this before the account gets another address. */
export function leaveAddress(user: User, context: Context) {
  const { email, provenEmail } = user;
  if (!email) return;
  if (!changes.allow(context)) refuse(TOO_MANY_CHANGES);
  run`DELETE FROM formerAddresses WHERE expiresAt < ${Date.now()}`;
  const terms = termsFor(user);
  // A guest without any other way to sign in can't prove anything, and may have
  // entered any address.
  if (!canProve(terms) && !user.socialId) return;
  if (!isSame(provenEmail, email) && !changesFromUnproven.allow(email.toLowerCase())) {
    refuse(TOO_MANY_CHANGES);
  }
  mailWayBack(user, email, NEW_ADDRESS, terms);
}

/**
 * Call this before an account gets a password. Whoever borrows the phone of somebody who signs in
 * with a social network could otherwise add one, and keep a way in.
 */
export function announceFirstPassword(user: User) {
  const { email, socialId, passwordHash } = user;
  if (email && socialId && !passwordHash) {
    mailWayBack(user, email, FIRST_PASSWORD, termsFor(user));
  }
}

export const formerAddressWith = (secret: string) =>
  one<FormerAddress>`
    SELECT * FROM formerAddresses WHERE secretHash = ${hashOfSecret(secret)} AND ${stillValid()}`;

/**
 * Somebody else's account may have the address by now. Returns false if they have
 * proved that it is theirs.
 */
function vacate(email: string, userId: number) {
  const holder = userByEmail(email);
  if (!holder || holder.id === userId) return true;
  if (isSame(holder.provenEmail, email)) return false;
  loseAddress(holder);
  return true;
}

/**
 * Gives the account its former address back, with a new password, and ends all other ways into it.
 * Returns false if that isn't possible any more.
 */
export function takeBack({ id, userId, email }: FormerAddress, passwordHash: string) {
  return transaction(() => {
    const user = userById(userId);
    const isUnused = one`SELECT 1 FROM formerAddresses WHERE id = ${id}` !== undefined;
    if (!user || !isUnused || !vacate(email, userId)) return false;
    // The addresses that came later can't be taken back in turn.
    run`DELETE FROM formerAddresses WHERE userId = ${userId} AND id >= ${id}`;
    changeUser(userId, {
      email,
      emailConfirmed: true,
      provenEmail: email,
      passwordHash,
      isRegistered: true,
    });
    shutOut({ ...user, email });
    return true;
  });
}
