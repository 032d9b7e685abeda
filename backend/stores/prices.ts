import type { Product } from '../products/tables.ts';
import { stableRandom } from './stableRandom.ts';
import type { Store } from './tables.ts';

/** How dear a retailer is, and how much of a hundred products it doesn't have. */
const RETAILERS: Record<string, { level: number; missing: number }> = {
  Walmart: { level: 0.94, missing: 8 },
  Kroger: { level: 1, missing: 4 },
  Target: { level: 1.07, missing: 14 },
  Meijer: { level: 0.97, missing: 6 },
  Albertsons: { level: 1.09, missing: 5 },
  'Food Lion': { level: 0.98, missing: 10 },
  'H-E-B': { level: 0.96, missing: 4 },
  Costco: { level: 0.9, missing: 45 },
};

/** Prices on shelves end with a nine. */
const onShelf = (price: number) => (Math.max(Math.round(price * 10), 3) * 10 - 1) / 100;

const SALE = 0.85;

/** What the product costs at a retailer, in dollars, and what one saves; nothing where it isn't sold. */
export function priceAt(
  store: Store,
  { id, price }: Pick<Product, 'id' | 'price'>,
  locationId?: number | null,
) {
  const retailer = RETAILERS[store.name];
  if (!retailer || !price || stableRandom(id, store.id) % 100 < retailer.missing) return null;
  // Branches differ by up to 4 in a hundred.
  const branchLevel = locationId ? 0.98 + (stableRandom(locationId, 1) % 5) / 100 : 1;
  const usual = onShelf(price * retailer.level * branchLevel);
  if (stableRandom(store.id, id) % 11 > 0) return { price: usual, discount: null };
  const now = onShelf(usual * SALE);
  return { price: now, discount: usual - now || null };
}
