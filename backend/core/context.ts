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
  lastSeenAt: string | null;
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
  readonly user: User | null;
  /** Address of this server as the caller knows it, without a closing slash: pictures are answered under it. */
  readonly origin: string;
  readonly callerAddress: string;

  constructor(user: User | null, origin: string, callerAddress: string) {
    this.user = user;
    this.origin = origin;
    this.callerAddress = callerAddress;
  }

  get household(): Household | null {
    return this.user ? householdById(this.user.householdId) : null;
  }

  requireUser(): User {
    return this.user ?? refuse('You must be signed in', 'UNAUTHENTICATED');
  }

  requireHousehold(): Household {
    return householdById(this.requireUser().householdId);
  }
}

function householdById(id: number): Household {
  return one<Household>('SELECT * FROM households WHERE id = ?', id) as Household;
}
