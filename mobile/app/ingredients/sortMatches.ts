import type { Maybe } from '../core/utils/maybe';

/** Compares as later than every date. */
const NEVER = '9';

type Match = { matchedSubstitutionLevel?: Maybe<number>; expirationDate?: Maybe<string> };

/** Sorts the closest matches first, and equally close ones by their expiration date. */
export const sortMatches = <Purchase extends Match>(matches: readonly Purchase[]) =>
  matches.toSorted(
    (one, other) =>
      (one.matchedSubstitutionLevel ?? 0) - (other.matchedSubstitutionLevel ?? 0) ||
      (one.expirationDate ?? NEVER).localeCompare(other.expirationDate ?? NEVER),
  );
