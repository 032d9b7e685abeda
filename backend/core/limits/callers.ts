import type { Caller } from '../presentWork.ts';
import { isOwnMachine, networksOf } from './callerAddress.ts';

export type { Caller };

type Limits = {
  perUser?: number;
  /**
   * A household, an office or a school may share one address. Without this limit, one person could
   * come back as any number of guests.
   */
  perNetwork?: number;
  /** Whether users on the server's own machine are only limited one by one. */
  sparesOwnMachine?: boolean;
};

/**
 * How many times as much as a single connection each of the networks may have. Phones near each
 * other can share the larger ones.
 */
const SHARES = [1, 2, 4];

/**
 * Returns how much may be counted under each key to which a caller belongs: the user's own,
 * and those of networks.
 */
export function limitsFor(
  { user, callerAddress }: Caller,
  { perUser, perNetwork, sparesOwnMachine }: Limits,
) {
  const isSpared = sparesOwnMachine && isOwnMachine(callerAddress);
  const networks = perNetwork === undefined || isSpared ? [] : networksOf(callerAddress);
  return [
    ...(user && perUser !== undefined ? [{ key: `user ${user.id}`, most: perUser }] : []),
    ...networks.map((key, size) => ({ key, most: (perNetwork ?? 0) * SHARES[size] })),
  ];
}
