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
  dateJoined: string;
  sessionCount: number;
  lastSeenAt: number;
  isRegistered: number;
  /** Tokens carry the version they were made with; raising it ends every session. */
  tokenVersion: number;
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
export class Context {
  /** Follows what the operation does: signing in sets it, moving to another household renews it. */
  user: User | null;
  /** Address of this server as the caller knows it, without a closing slash: pictures are answered under it. */
  readonly origin: string;

  constructor(user: User | null, origin: string) {
    this.user = user;
    this.origin = origin;
  }

  requireUser(): User {
    return this.user ?? refuse('You must be signed in', 'UNAUTHENTICATED');
  }

  get household(): Household | null {
    if (!this.user) return null;
    return one<Household>('SELECT * FROM households WHERE id = ?', this.user.householdId) ?? null;
  }

  requireHousehold(): Household {
    this.requireUser();
    return this.household as Household;
  }
}
