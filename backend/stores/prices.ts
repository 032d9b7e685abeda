import type { Product } from '../products/tables.ts';
import { aboutStore } from './retailerList.ts';
import { seededRandom } from './seededRandom.ts';
import type { Store } from './tables.ts';

// Nobody gives away the retailers' prices and stock, so these are computed. Whoever has a source
// replaces `priceAt`. What the household has really paid comes first: see `paidPrices.ts`.

/** Rounds a price so that it ends with a nine, as in shops. */
const onShelf = (price: number) => (Math.max(Math.round(price * 10), 3) * 10 - 1) / 100;

const SALE = 0.85;

/**
 * Returns a product's price at a retailer in dollars, and the discount. Returns nothing if the
 * retailer doesn't sell it.
 */
export function priceAt(
  store: Store,
  { id, price }: Pick<Product, 'id' | 'price'>,
  locationId?: number | null,
) {
  const prices = aboutStore(store.name)?.prices;
  if (!prices || !price || seededRandom(id, store.id) % 100 < prices.missing) return null;
  // Prices differ by up to 4 % between branches.
  const branchLevel = locationId ? 0.98 + (seededRandom(locationId, 1) % 5) / 100 : 1;
  const usual = onShelf(price * prices.level * branchLevel);
  if (seededRandom(store.id, id) % 11 > 0) return { price: usual, discount: null };
  const now = onShelf(usual * SALE);
  return { price: now, discount: usual - now || null };
}
