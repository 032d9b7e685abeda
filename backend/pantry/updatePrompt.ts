import { all, changeRow, one, scalar } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { storedToday } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import type { Purchase } from './tables.ts';

const QUIET_DAYS = 3;
/**
 * Less than a day, so that users who open the application a little earlier each morning are still
 * asked daily.
 */
const DAYS_BETWEEN_PROMPTS = 20 / 24;
const MOST_SHOWN = 50;

/**
 * Asks the household to update its pantry if something has expired and nothing was taken out for
 * some days. Households that keep their pantry up to date are never asked.
 */
export function promptUpdatePantry(user: User) {
  const { id, householdId } = user;
  const wantsToBeAsked = one`
    SELECT 1 FROM userSettings WHERE id = ${id} AND updatePantryPromptEnabled
    AND coalesce(updatePantryPromptedAt, '') < ${daysAgo(DAYS_BETWEEN_PROMPTS)}`;
  if (!wantsToBeAsked) return null;

  const lastUpdated = scalar<string | null>(
    "SELECT max(consumedAt) FROM purchases WHERE householdId = ? AND status = 'CONSUMED'",
    householdId,
  );
  if (!lastUpdated || lastUpdated > daysAgo(QUIET_DAYS)) return null;

  const today = storedToday(user);
  const purchases = all<Purchase>`
    SELECT * FROM purchases
    WHERE householdId = ${householdId} AND status = 'IN_STOCK' AND NOT frozen
    AND expirationWarning <= ${today}
    ORDER BY expirationDate LIMIT ${MOST_SHOWN}`;
  const hasExpired = purchases.some(
    ({ expirationDate }) => expirationDate && expirationDate <= today,
  );
  if (!hasExpired) return null;
  changeRow('userSettings', id, { updatePantryPromptedAt: new Date().toISOString() });
  return { lastUpdated, purchases };
}
