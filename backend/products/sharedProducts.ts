import { all, run } from '../core/database/database.ts';
import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { shortLink } from '../core/web/links.ts';
import { existingProduct, isOpenToAll } from './productAccess.ts';
import type { Product } from './tables.ts';

const SHARED = 'shared product';

const keyOf = (id: number) => signatureOf(SHARED, String(id));

/**
 * Returns a link with which others can open the product. Nobody can guess the key of a household's
 * own.
 */
export const productLink = (origin: string, product: Product) =>
  shortLink(origin, {
    link_type: 'product',
    product_id: String(product.id),
    title: product.productName,
    ...(!isOpenToAll(product) && { key: keyOf(product.id) }),
  });

/** Remembers that somebody has sent the user a link to this product. */
export function acceptSharedProduct(user: User, id: string, key: string) {
  if (!isSignatureOf(key, SHARED, String(Number(id)))) notFound('Product');
  run`
    INSERT OR IGNORE INTO sharedProducts (userId, productId) SELECT ${user.id}, id FROM products
    WHERE id = ${Number(id)}`;
  existingProduct(user, id);
}

/** Links of earlier versions had no key, but anybody could then read the product by its id. */
export function addKeysToLinks() {
  const links = all<{ code: string; productId: number }>`
    SELECT code, products.id AS productId FROM links
    JOIN products ON query LIKE 'link_type=product&product_id=' || products.id || '&%'
    WHERE publishedById NOT NULL AND query NOT LIKE '%&key=%'`;
  for (const { code, productId } of links) {
    run`UPDATE links SET query = query || '&key=' || ${keyOf(productId)} WHERE code = ${code}`;
  }
}
