import { onceStored, one, transaction } from '../core/database/database.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Letter } from '../messages/letter.ts';
import { mailPatiently } from '../messages/mail.ts';
import { changeUser, userByEmail, userById } from './accounts.ts';
import { leaveAddress } from './formerAddresses.ts';
import { loseAddress, takeOver } from './provenAddresses.ts';
import { newResetLink, type ResetLink } from './resetLinks.ts';
import { DAYS_VALID } from './tokens.ts';

// Somebody has said that the account with their address is another person's, and got one
// of their own. If it was theirs after all, and no device of theirs is signed in, nothing
// else leads back to it.
//
// - It stays with whoever uses it, or has a phone that is signed in: then it is another person's.
// - If it has an address again, the owner of that one hears of it, and must be known.
// - Without an address, it has to stay unused for a week, because its owner may only be away for
//   some days. Nobody can tell whether a browser is still signed in.

const DAYS_UNUSED = 7;
const DAYS_OF_LINK = 30;

const letterWith = (link: string): Letter => ({
  subject: 'You have another Larderix account now',
  title: 'You have another account now',
  paragraphs: [
    'This address opens another account from now on.',
    `If you miss something that was in the earlier one, you can get it back within ${DAYS_OF_LINK} days, as long as nobody uses it. Otherwise, there is nothing to do.`,
  ],
  button: { label: 'Get the earlier one back', address: link },
});

/** Call this when the owner of an address has got another account in place of this one. */
export function offerWayBack(userId: number, email: string) {
  const link = newResetLink({ userId, email }, DAYS_OF_LINK);
  onceStored(() => mailPatiently({ id: userId, email, emailConfirmed: 1 }, letterWith(link)));
}

/**
 * A phone is known by its push messages, until it is signed out, its session expires or the
 * application is removed.
 */
const hasPhone = ({ id, lastSeenAt }: User) =>
  lastSeenAt > Date.now() - DAYS_VALID * DAY_MS &&
  one`SELECT 1 FROM devices WHERE userId = ${id}` !== undefined;

/** Returns whether somebody uses the declined account, and from when on it may be taken back. */
export function stateOfDeclined(user: User, { expiresAt }: ResetLink) {
  const { email, lastSeenAt } = user;
  const declinedAt = expiresAt - DAYS_OF_LINK * DAY_MS;
  return {
    isUsed: lastSeenAt > declinedAt || hasPhone(user),
    opensAt: email ? declinedAt : declinedAt + DAYS_UNUSED * DAY_MS,
  };
}

/**
 * Gives the account the address again, with a new password. Whoever is signed in to the new account
 * keeps that one as a guest. Returns false if the link was used.
 */
export const takeDeclined = (link: ResetLink, passwordHash: string, caller: Context) =>
  transaction(() => {
    const { userId, email } = link;
    const user = userById(userId);
    const holder = userByEmail(email);
    if (!user || holder?.id === userId || stateOfDeclined(user, link).isUsed) return false;
    if (holder) {
      loseAddress(holder);
      offerWayBack(holder.id, email);
    }
    leaveAddress(user, caller);
    changeUser(userId, { email });
    return takeOver({ id: userId, email }, passwordHash, true);
  });
