import { transaction } from '../core/database/database.ts';
import { everythingChanged } from '../core/events.ts';
import type { User } from '../core/graphql/context.ts';
import { changeUser, endSessions, userById } from './accounts.ts';
import { membersOf, renewInvitation } from './households.ts';

// Anybody can enter somebody else's address, and wait until its owner asks for a password. Whoever proves
// that an address is theirs therefore takes over its account, and nobody else keeps a way in.

const isSame = (one: string | null, other: string | null) =>
  one !== null && one.toLowerCase() === other?.toLowerCase();

/**
 * Gives the account a new password after the owner of this address has proved it with a mailed code. Returns
 * nothing if the account has another address by now. Otherwise, it returns the number of housemates whom the
 * owner may not know: nobody can tell a family from the accounts of somebody who has entered the address.
 */
export function takeOver({ id, email }: User, passwordHash: string) {
  return transaction(() => {
    const user = userById(id);
    if (!user || !isSame(user.email, email)) return;
    const isFirstProof = !isSame(user.provenEmail, email);
    changeUser(id, {
      passwordHash,
      emailConfirmed: true,
      provenEmail: email,
      ...(isFirstProof && { socialNetwork: null, socialId: null }),
    });
    endSessions(id);
    if (!isFirstProof) return { housemates: 0 };
    const household = renewInvitation(user.householdId);
    everythingChanged(household);
    return { housemates: membersOf(household).length - 1 };
  });
}

/** Notes that a social network has checked the address of the account that it opens. */
export function noteVerified({ id, email, provenEmail }: User, verified: string | null) {
  if (!isSame(email, verified) || isSame(provenEmail, verified)) return;
  changeUser(id, { emailConfirmed: true, provenEmail: verified });
}
