import { transaction } from '../core/database/database.ts';
import { everythingChanged } from '../core/events.ts';
import type { User } from '../core/graphql/context.ts';
import { changeUser, endSessions, userById } from './accounts.ts';
import { renewInvitation } from './households.ts';

// Anybody can enter somebody else's address, and wait until its owner asks for a password. Whoever proves
// that an address is theirs therefore takes over its account, and nobody else keeps a way in.

const isSame = (one: string | null, other: string | null) =>
  one !== null && one.toLowerCase() === other?.toLowerCase();

/**
 * Gives the account a new password after the owner of this address has proved it with a mailed code. Returns
 * false if the account has another address by now.
 */
export function takeOver({ id, email }: User, passwordHash: string) {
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
    endSessions(id);
    if (isFirstProof) everythingChanged(renewInvitation(user.householdId));
    return true;
  });
}

/** Notes that a social network has checked the address of the account that it opens. */
export function noteVerified({ id, email, provenEmail }: User, verified: string | null) {
  if (!isSame(email, verified) || isSame(provenEmail, verified)) return;
  changeUser(id, { emailConfirmed: true, provenEmail: verified });
}
