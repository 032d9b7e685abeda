import { one } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { digitsOfProduct } from '../schema/barcodes.ts';
import { HOLDINGS } from './productAccess.ts';
import type { Product } from './tables.ts';

/** Removes a leading 0, because some scanners add one to American codes of 12 digits. */
export const plainBarcode = (text: string) => text.replace(/\D/g, '').replace(/^0(?=\d{12}$)/, '');

/**
 * Returns the product that a barcode means for this household: the one that a member has described,
 * or else the one that everybody knows, or else one that the household got from somebody.
 */
export function productByBarcode({ householdId }: Pick<Member, 'householdId'>, text: string) {
  const barcode = plainBarcode(text);
  if (!barcode) return undefined;
  const digits = digitsOfProduct(barcode);
  return one<Product>`
    SELECT * FROM (
      SELECT products.*, householdId, EXISTS (
        SELECT 1 FROM ${HOLDINGS} AS held
        WHERE productId = products.id AND held.householdId = ${householdId}) AS isHeld
      FROM products LEFT JOIN users ON users.id = publishedById
      -- Among texts, the colon comes after all digits.
      WHERE upc BETWEEN ${digits} AND ${digits} || ':' AND length(upc) = ${barcode.length})
    WHERE publishedById IS NULL OR householdId = ${householdId} OR isHeld
    -- Members who have moved in can have brought another description along.
    ORDER BY householdId IS NOT ${householdId}, publishedById NOT NULL, isHeld DESC, id LIMIT 1`;
}
