import { column, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { householdsWith } from './tables.ts';

/**
 * Returns the ids of the products that may only have been made for these purchases, because they
 * are called as a receipt or an order calls them.
 */
export const productsMadeFor = (purchaseIds: readonly number[]) =>
  column<number>`
    SELECT products.id FROM purchases JOIN products ON products.id = productId
    WHERE purchases.id IN ${purchaseIds} AND productName = harvestedName COLLATE NOCASE
      AND publishedById NOT NULL AND NOT foodIsChosen`;

/**
 * Deletes those of these products that nobody has anywhere. Otherwise searches would go on finding
 * what was only misread on a receipt.
 */
export const deleteUnusedProducts = (ids: readonly number[]) =>
  run`
    DELETE FROM products WHERE id IN ${ids}
    AND NOT EXISTS (${householdsWith(sql`products.id`)})
    AND NOT EXISTS (SELECT 1 FROM sharedProducts WHERE productId = products.id)
    AND NOT EXISTS (SELECT 1 FROM productImages WHERE productId = products.id)`;
