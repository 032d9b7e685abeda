import { all, one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/graphql/errors.ts';
import type { Product } from './tables.ts';

/** Selects the products that a household has in its purchases or on its list. */
export const HOLDINGS = `(SELECT productId, householdId FROM purchases
                          UNION ALL SELECT productId, householdId FROM shoppingListItems)`;

export const holds = ({ householdId }: Pick<User, 'householdId'>, { id }: Pick<Product, 'id'>) =>
  one(`SELECT 1 FROM ${HOLDINGS} WHERE productId = ? AND householdId = ?`, id, householdId) !==
  undefined;

const OPEN_TO_ALL = 'publishedById IS NULL OR upc NOT NULL';
export const isOpenToAll = ({ publishedById, upc }: Product) =>
  publishedById === null || upc !== null;

/**
 * Products that a household typed on its list or created without a barcode are visible to itself
 * only, until a member shares a link to one.
 */
export const VISIBLE_TO_HOUSEHOLD = `(
  ${OPEN_TO_ALL}
  OR publishedById IN (SELECT id FROM users WHERE householdId = ?1)
  OR id IN (SELECT productId FROM ${HOLDINGS} WHERE householdId = ?1)
  OR EXISTS (SELECT 1 FROM links WHERE query LIKE 'link_type=product&product_id=' || products.id || '&%'))`;

/** Returns those of the products that the user may see. */
export const openProducts = ({ householdId }: Pick<User, 'householdId'>, ids: readonly unknown[]) =>
  all<Product>(
    `SELECT * FROM products
     WHERE id IN ?2 AND ${VISIBLE_TO_HOUSEHOLD}`,
    householdId,
    ids.map(Number),
  );

export const existingProduct = (user: Pick<User, 'householdId'>, id: unknown) =>
  openProducts(user, [id])[0] ?? notFound('Product');
