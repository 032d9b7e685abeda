import { everythingChanged } from '../core/changes/events.ts';
import { onceStored, transaction } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { mailPatiently } from '../messages/mail.ts';
import { changeUser, endSessions, userById } from './accounts.ts';
import { membersOf, renewInvitation } from './households.ts';

// Anybody can enter somebody else's address, and wait until its owner asks for a password. Whoever proves
// that an address is theirs therefore takes over its account, and nobody else keeps a way in.

export const isSame = (one: string | null, other: string | null) =>
  one !== null && one.toLowerCase() === other?.toLowerCase();

const HOUSEMATES = {
  subject: 'Your Larderix household',
  title: 'You share a household',
  paragraphs: [
    'Your account has a new password. It shares its pantry, shopping list, plans and orders with others.',
    'If you don’t know them, leave the household: you find it in the settings, under “Household”.',
  ],
};

/**
 * Ends every way into the account but its password, after somebody else may have used it. The owner hears of
 * housemates, because nobody can tell a family from the other accounts of a thief.
 */
export function shutOut({ id, householdId, email }: Pick<User, 'id' | 'householdId' | 'email'>) {
  endSessions(id);
  const household = renewInvitation(householdId);
  everythingChanged(household);
  if (!email || membersOf(household).length === 1) return;
  onceStored(() => mailPatiently({ id, email, emailConfirmed: 1 }, HOUSEMATES));
}

/**
 * Gives the account a new password after the owner of this address has proved it with a mailed code or link. Returns
 * false if the account has another address by now.
 */
export function takeOver({ id, email }: Pick<User, 'id' | 'email'>, passwordHash: string) {
  return transaction(() => {
    const user = userById(id);
    if (!user || !isSame(user.email, email)) return false;
    const isFirstProof = !isSame(user.provenEmail, email);
    changeUser(id, {
      passwordHash,
      emailConfirmed: true,
      provenEmail: email,
      ...(isFirstProof && { socialNetwork: null, socialId: null }),
    });
    if (isFirstProof) shutOut(user);
    else endSessions(id);
    return true;
  });
}

/** Notes that a social network has checked the address of the account that it opens. */
export function noteVerified({ id, email, provenEmail }: User, verified: string | null) {
  if (!isSame(email, verified) || isSame(provenEmail, verified)) return;
  changeUser(id, { emailConfirmed: true, provenEmail: verified });
}
