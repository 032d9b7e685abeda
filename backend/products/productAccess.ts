import { all, one } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { isListedForAll, type Product } from './tables.ts';

/** Selects the products that a household has in its purchases or on its list. */
export const HOLDINGS = sql`(
  SELECT productId, householdId FROM purchases
  UNION ALL SELECT productId, householdId FROM shoppingListItems)`;

export const holds = ({ householdId }: Pick<User, 'householdId'>, { id }: Pick<Product, 'id'>) =>
  one`SELECT 1 FROM ${HOLDINGS} WHERE productId = ${id} AND householdId = ${householdId}` !==
  undefined;

export const isOpenToAll = ({ publishedById }: Product) => publishedById === null;

/**
 * Products that a household has described are visible to itself only, and to those who
 * have got a link to one.
 */
export const visibleTo = (householdId: number) => sql`(
  publishedById IS NULL
  OR publishedById IN (SELECT id FROM users WHERE householdId = ${householdId})
  OR id IN (SELECT productId FROM ${HOLDINGS} WHERE householdId = ${householdId})
  OR id IN (
    SELECT productId FROM sharedProducts JOIN users ON users.id = userId
    WHERE householdId = ${householdId}))`;

/**
 * Selects the products that a household finds by their names: those that come with the application,
 * and its own. What others have looked up by a barcode isn't listed.
 */
export const listedFor = ({ householdId }: Pick<User, 'householdId'>) => sql`(
  ${isListedForAll('products')}
  OR publishedById IN (SELECT id FROM users WHERE householdId = ${householdId})
  OR products.id IN (SELECT productId FROM ${HOLDINGS} WHERE householdId = ${householdId}))`;

/** Returns those of the products that the user may see. */
export const openProducts = ({ householdId }: Pick<User, 'householdId'>, ids: readonly unknown[]) =>
  all<Product>`
    SELECT * FROM products WHERE id IN ${ids.map(Number)} AND ${visibleTo(householdId)}`;

export const existingProduct = (user: Pick<User, 'householdId'>, id: unknown) =>
  openProducts(user, [id])[0] ?? notFound('Product');

/**
 * Like `openProducts`, but refuses if none of them is left. Otherwise, somebody who adds a product
 * that a housemate has just deleted would be told that they have it already.
 */
export function productsLeft(user: Pick<User, 'householdId'>, ids: readonly unknown[]) {
  const products = openProducts(user, ids);
  return products.length > 0 || ids.length === 0 ? products : notFound('Product');
}
