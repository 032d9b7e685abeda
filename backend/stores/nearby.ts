import { one } from '../core/database.ts';
import type { Product } from '../products/tables.ts';
import { locationsNear } from './locations.ts';
import { priceAt } from './prices.ts';
import { storeById } from './stores.ts';
import type { Store } from './tables.ts';

/** Returns the household's ZIP code, which is the same for all members. */
export const zipCodeOf = (householdId: number) =>
  one<{ zipCode: string }>(
    'SELECT zipCode FROM users WHERE householdId = ? AND zipCode NOT NULL ORDER BY id',
    householdId,
  )?.zipCode;

/** Returns the nearest branch of each retailer, by the retailer's id. */
export function nearestLocations(householdId: number) {
  const nearest = new Map<number, number>();
  for (const { id, storeId } of locationsNear(zipCodeOf(householdId))) {
    if (!nearest.has(storeId)) nearest.set(storeId, id);
  }
  return nearest;
}

/** Returns the product's prices in the stores nearby, the cheapest first. */
export async function pricesNearby(householdId: number, product: Product) {
  const prices = [...nearestLocations(householdId)].map(async ([storeId, locationId]) => {
    const store = (await storeById(storeId)) as Store;
    return { store, price: priceAt(store, product, locationId)?.price };
  });
  return (await Promise.all(prices))
    .flatMap(({ store, price }) => (price ? { store, price } : []))
    .sort((one, other) => one.price - other.price);
}
