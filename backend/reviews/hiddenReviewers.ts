import { changed } from '../core/changes/events.ts';
import { one, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import type { Rating } from './reviewAccess.ts';

/** Selects the authors whose reviews a user doesn't want to read any more. */
export const hiddenReviewersOf = ({ id }: User) =>
  sql`SELECT reviewerId FROM hiddenReviewers WHERE userId = ${id}`;

/**
 * Hides all reviews by the author of this one, because the next insult would come from the same
 * person. Returns false if there is no such review.
 */
export function hideReviewer({ id, householdId }: User, ratingId: number) {
  const rating = one<Rating>`SELECT * FROM ratings WHERE id = ${ratingId} AND userId <> ${id}`;
  if (!rating) return false;
  run`INSERT OR IGNORE INTO hiddenReviewers (userId, reviewerId) VALUES (${id}, ${rating.userId})`;
  changed(householdId, 'recipes');
  changed(householdId, 'reviews');
  return true;
}
