import { all } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import { type Avoided, unfitProducts } from '../foods/aboutFood.ts';
import { foodWithName } from '../foods/whichFood.ts';
import { isListedWith } from '../products/hasWords.ts';
import { foodNameWithId } from '../products/storedFoods.ts';
import type { Product } from '../products/tables.ts';
import { wholeWords, wordBeginnings } from '../products/wordSearch.ts';
import type { PaidPrice } from '../stores/paidPrices.ts';
import { priceAt } from '../stores/prices.ts';
import type { Store } from '../stores/tables.ts';
import type { StoreProduct } from './tables.ts';

/** A retailer, the branch whose prices are used, and what the household has paid there. */
export type Shop = { store: Store; locationId: number | null; paid: PaidPrice };

export type Offer = { product: Product; price: number; discount: number | null };

export function offerAt({ store, locationId, paid }: Shop, product: Product): Offer | undefined {
  const lastPrice = paid(store.id, product.id);
  if (lastPrice) return { product, price: lastPrice, discount: null };
  const price = priceAt(store, product, locationId);
  return price ? { product, ...price } : undefined;
}

/** Returns those of the products that the shop sells. */
export const storeProducts = (shop: Shop, products: Product[]): StoreProduct[] =>
  products.flatMap(product => {
    const offer = offerAt(shop, product);
    if (!offer) return [];
    const { price } = offer;
    return { ...product, price, targetPrice: price, storeId: shop.store.id };
  });

/**
 * Selects products that shops sell. Generic products, and those that users have created, aren't
 * sold anywhere. (The plus sign keeps SQLite from reading all products without a publisher first.)
 */
export const SOLD = sql`price AND NOT isDefault AND +publishedById IS NULL`;

export const sold = (condition: Sql) =>
  all<Product>`SELECT * FROM products WHERE ${SOLD} AND ${condition}`;

const MOST_FOUND = 60;

/**
 * Whole words come before beginnings, as watercress is for "water", and then the plainest names.
 */
export const productsNamed = (text: string) =>
  sold(sql`
    ${isListedWith(wordBeginnings(text) || '"-"')}
    ORDER BY NOT ${isListedWith(wholeWords(text) || '"-"')}, length(productName) LIMIT ${MOST_FOUND}`);

/** Leaves out what may contain something that the user avoids. */
export function withoutAvoided(products: Product[], avoided: Avoided) {
  const ids = products.map(({ id }) => id);
  const { asSubstitutes } = unfitProducts(avoided, sql`SELECT value FROM json_each(${ids})`);
  const unfit = new Set(asSubstitutes);
  return products.filter(({ id }) => !unfit.has(id));
}

/** Returns what is in a food whoever makes it: eggs in egg noodles. */
export const contentsOfFood = (id?: number | null): readonly string[] =>
  foodWithName(foodNameWithId(id ?? null) ?? '')?.contains ?? [];
