import { run } from '../core/database.ts';

/** What somebody brought into one household follows them into another; the last one to go takes everything. */
export function takePurchasesAlong(userId: number, from: number, to: number) {
  run(
    `UPDATE purchases SET householdId = ? WHERE householdId = ?
       AND (userId = ? OR NOT EXISTS (SELECT 1 FROM users WHERE householdId = ?))`,
    to,
    from,
    userId,
    from,
  );
  // Their places are the new household's categories of the same names.
  run(
    `INSERT OR IGNORE INTO filedPurchases (categoryId, purchaseId)
     SELECT newPlace.id, purchaseId FROM filedPurchases
     JOIN purchases ON purchases.id = purchaseId AND purchases.householdId = ?
     JOIN pantryCategories AS oldPlace ON oldPlace.id = categoryId AND oldPlace.householdId = ?
     JOIN pantryCategories AS newPlace
       ON newPlace.name = oldPlace.name AND newPlace.householdId = purchases.householdId`,
    to,
    from,
  );
  run(
    `DELETE FROM filedPurchases
     WHERE categoryId IN (SELECT id FROM pantryCategories WHERE householdId = ?)
       AND purchaseId IN (SELECT id FROM purchases WHERE householdId = ?)`,
    from,
    to,
  );
}

export const deletePurchasesOf = (userId: number, householdId: number) =>
  run('DELETE FROM purchases WHERE userId = ? AND householdId = ?', userId, householdId);
