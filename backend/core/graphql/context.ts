import { ANSWERS } from '../../schema/answers.ts';
import type { ChangeTime, TimeArguments } from '../changes/changeTimes.ts';
import { one } from '../database/database.ts';
import type { Stored } from '../database/tables.d.ts';
import { refuse } from '../refusals/errors.ts';
import type { Area } from './contract.d.ts';

export type User = Stored['users'] & { socialNetwork: 'APPLE' | 'FACEBOOK' | null };

/** A user as a member of a household, whose food and lists are shared. */
export type Member = Pick<User, 'id' | 'householdId'>;

export type Household = Stored['households'] & { invitationId: number };

/**
 * Who sends the operation, and how they reach this server. Every resolver gets it as its third
 * argument.
 */
export type Context = {
  /**
   * Changes during the operation: it is set by signing in, and read again after moving to another
   * household.
   */
  user: User | null;
  /**
   * The address of this server as the caller knows it, without a slash at the end. The addresses of
   * pictures begin with it.
   */
  readonly origin: string;
  readonly callerAddress: string;
  /** The session to which the operation's token belongs. Signing in leaves it. */
  session?: string;
  /** The device's id for this change, which stays the same if the device sends it again. */
  readonly changeId?: string;
  /**
   * What the device says about the time of the change. Versions from before 2027 say it
   * in arguments instead.
   */
  readonly made?: TimeArguments;
  /** True if the device reads an answer again by itself. */
  readonly isRefresh?: boolean;
  /** Since when the user belonged to the household for which the change was made. */
  readonly memberSince?: string;
  /** When the present mutation's change was made, by which it is ordered among those of others. */
  changeTime: ChangeTime;
  /** True if the change was made before, and is only answered again. */
  isRepeated?: boolean;
  /** True if the change was refused because its record no longer exists. */
  isGone?: boolean;
  /** The fields that keep the values which another device has chosen later. */
  overtaken?: string[];
  requireUser(): User;
  /**
   * Reads the user again after the operation has waited for something. Meanwhile, the user may have
   * moved to another household, and the session may have ended: whoever resets a stolen password
   * must be left in peace.
   */
  renewUser(): User;
  requireHousehold(): Household;
  /** The areas on which this answer depends in addition to those named in the schema. */
  readonly follows: Set<Area>;
};

type TokenClaims = { tokenVersion: number; accountKey?: string | null; session?: string };

/**
 * Returns whether a token was made for this account, and is still valid after the user has ended
 * their sessions, perhaps all but one.
 */
export const acceptsToken = (user: User, { tokenVersion, accountKey, session }: TokenClaims) =>
  user.accountKey === (accountKey ?? null) &&
  (user.tokenVersion === tokenVersion || (session !== undefined && user.keptSession === session));

// GraphQL Yoga hands a copy of this record to the resolvers. The copy has the record's own methods,
// but not those of a class.
export const contextOf = (
  user: User | null,
  {
    origin = '',
    callerAddress = '',
    session,
    changeId,
    made,
    isRefresh,
    memberSince,
  }: Partial<Context> = {},
): Context => ({
  user,
  origin,
  callerAddress,
  changeTime: { at: new Date().toISOString(), device: null },
  follows: new Set(),
  session,
  changeId,
  made,
  isRefresh,
  memberSince,
  requireUser() {
    return this.user ?? refuse('You must be signed in', 'UNAUTHENTICATED');
  },
  renewUser() {
    const { id, tokenVersion, accountKey } = this.requireUser();
    const user = one<User>`SELECT * FROM users WHERE id = ${id}`;
    if (!user || !acceptsToken(user, { tokenVersion, accountKey, session: this.session })) {
      return refuse(ANSWERS.sessionExpired, 'UNAUTHENTICATED');
    }
    this.user = user;
    return user;
  },
  requireHousehold() {
    const { householdId } = this.requireUser();
    return one<Household>`SELECT * FROM households WHERE id = ${householdId}` as Household;
  },
});
