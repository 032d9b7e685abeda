import type { Maybe } from '../core/utils/maybe';

/** Sorts behind every date. */
const NEVER = '9';

type Match = { matchedSubstitutionLevel?: Maybe<number>; expirationDate?: Maybe<string> };

/** The closest first, and of these what expires first. */
export const sortMatches = <Purchase extends Match>(matches: readonly Purchase[]) =>
  matches.toSorted(
    (one, other) =>
      (one.matchedSubstitutionLevel ?? 0) - (other.matchedSubstitutionLevel ?? 0) ||
      (one.expirationDate ?? NEVER).localeCompare(other.expirationDate ?? NEVER),
  );
