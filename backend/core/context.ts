import type { Area } from './contract.d.ts';
import { one } from './database.ts';
import { refuse } from './errors.ts';

export type User = {
  id: number;
  householdId: number;
  email: string | null;
  emailConfirmed: number;
  passwordHash: string | null;
  socialNetwork: 'APPLE' | 'FACEBOOK' | null;
  socialId: string | null;
  firstName: string;
  lastName: string;
  profilePictureUrl: string | null;
  profileBio: string | null;
  phoneNumber: string | null;
  /** Where the household shops. */
  zipCode: string | null;
  /** As the user's device last named it. */
  timeZone: string | null;
  dateJoined: string;
  sessionCount: number;
  lastSeenAt: number;
  isRegistered: number;
  /** Tokens carry the version they were made with; raising it ends every session. */
  tokenVersion: number;
  /** The session in which the password was changed: it goes on with its earlier tokens. */
  keptSession: string | null;
};

export type Household = {
  id: number;
  name: string;
  adminId: number | null;
  inviteCode: string;
  adultCount: number | null;
  childCount: number | null;
  substitutionLevel: number | null;
  preferredStoreId: number | null;
  recalculatingRecipes: number;
};

/** Who asks, and how they reach this server. Every resolver gets it as its third argument. */
export type Context = {
  /** Follows what the operation does: signing in sets it, moving to another household renews it. */
  user: User | null;
  /** Address of this server as the caller knows it, without a closing slash: pictures are answered under it. */
  readonly origin: string;
  readonly callerAddress: string;
  /** The sign-in that this operation belongs to. */
  readonly session?: string;
  requireUser(): User;
  requireHousehold(): Household;
  /** What this answer depends on beside what the contract says, for this question. */
  readonly follows: Set<Area>;
};

// The server hands resolvers a copy of this record: own methods survive that, those of a class don't.
export const contextOf = (
  user: User | null,
  origin = '',
  callerAddress = '',
  session?: string,
): Context => ({
  user,
  origin,
  callerAddress,
  follows: new Set(),
  session,
  requireUser() {
    return this.user ?? refuse('You must be signed in', 'UNAUTHENTICATED');
  },
  requireHousehold() {
    const { householdId } = this.requireUser();
    return one<Household>('SELECT * FROM households WHERE id = ?', householdId) as Household;
  },
});
