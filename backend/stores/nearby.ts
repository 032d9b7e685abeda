import { one } from '../core/database.ts';
import type { Product } from '../products/tables.ts';
import { locationsNear } from './locations.ts';
import { priceAt } from './prices.ts';
import { storeById } from './stores.ts';
import type { Store } from './tables.ts';

/** Housemates shop in one area. */
export const zipCodeOf = (householdId: number) =>
  one<{ zipCode: string }>(
    'SELECT zipCode FROM users WHERE householdId = ? AND zipCode NOT NULL ORDER BY id',
    householdId,
  )?.zipCode;

/** The nearest branch of each retailer, by the retailer's id. */
export function nearestLocations(householdId: number) {
  const nearest = new Map<number, number>();
  for (const { id, storeId } of locationsNear(zipCodeOf(householdId))) {
    if (!nearest.has(storeId)) nearest.set(storeId, id);
  }
  return nearest;
}

/** What the product costs in the stores nearby, the cheapest first. */
export async function pricesNearby(householdId: number, product: Product) {
  const prices = [...nearestLocations(householdId)].map(async ([storeId, locationId]) => {
    const store = (await storeById(storeId)) as Store;
    return { store, price: priceAt(store, product, locationId)?.price };
  });
  return (await Promise.all(prices))
    .flatMap(({ store, price }) => (price ? { store, price } : []))
    .sort((one, other) => one.price - other.price);
}
