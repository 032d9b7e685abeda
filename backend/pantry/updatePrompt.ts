import type { User } from '../core/context.ts';
import { all, one } from '../core/database.ts';
import type { Purchase } from './tables.ts';

const QUIET_DAYS = 3;
const MOST_SHOWN = 50;

/**
 * Food goes bad on the list when nobody takes it out. The household is asked when something has
 * expired and nothing was taken out for some days; who keeps the pantry in order is left in peace.
 */
export function promptUpdatePantry({ id, householdId }: User) {
  const wantsToBeAsked = one(
    'SELECT 1 FROM userSettings WHERE id = ? AND updatePantryPromptEnabled',
    id,
  );
  if (!wantsToBeAsked) return null;

  const last = one<{ consumedAt: string | null }>(
    "SELECT max(consumedAt) AS consumedAt FROM purchases WHERE householdId = ? AND status = 'CONSUMED'",
    householdId,
  );
  const quietSince = new Date(Date.now() - QUIET_DAYS * 24 * 60 * 60 * 1000).toISOString();
  if (!last?.consumedAt || last.consumedAt > quietSince) return null;

  const now = new Date().toISOString();
  const purchases = all<Purchase>(
    `SELECT * FROM purchases
     WHERE householdId = ? AND status = 'IN_STOCK' AND NOT frozen AND expirationWarning <= ?
     ORDER BY expirationDate LIMIT ?`,
    householdId,
    now,
    MOST_SHOWN,
  );
  const hasExpired = purchases.some(
    ({ expirationDate }) => expirationDate && expirationDate <= now,
  );
  return hasExpired ? { lastUpdated: last.consumedAt, purchases } : null;
}
